namespace Tallbrook.Board.Simulation;

/// <summary>How the drops of a level were steered.</summary>
public sealed record BoardManipulationJourney(List<BoardManipulationMovePeriod> Moves);
