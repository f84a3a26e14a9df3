namespace Tallbrook.Board.Simulation;

/// <summary>The drops between two moves.</summary>
public sealed record BoardManipulationMovePeriod(int MovesUsed, List<BoardManipulationAction> ManipulationActions);
