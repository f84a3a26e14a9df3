namespace Tallbrook.Board.Simulation;

/// <summary>One choice among fillings.</summary>
public sealed record BoardManipulationAction(
    string PreviousState, float Difficulty, float Easiness, int SelectedStateIndex, List<BoardManipulationPotentialState> PotentialStates);
