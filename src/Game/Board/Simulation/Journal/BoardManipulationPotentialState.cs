namespace Tallbrook.Board.Simulation;

/// <summary>A filling and its rating.</summary>
public sealed record BoardManipulationPotentialState(string State, float Score, List<BoardManipulationPotentialStateScoredMatch> ScoredMatches);
