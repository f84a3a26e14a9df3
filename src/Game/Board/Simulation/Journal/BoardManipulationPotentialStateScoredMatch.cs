using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <summary>What one shape added to the rating of a filling.</summary>
public sealed record BoardManipulationPotentialStateScoredMatch(Vector2Int Position, string Shape, string Type, float Score);
