using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Specials;

/// <param name="Speed">In cells a second.</param>
public record struct MatchRocketData(Orientation Orientation, float Speed) : IComponentData
{
    /// <summary>The line that the rocket clears.</summary>
    public readonly DistanceType DistanceType => Orientation == Orientation.Horizontal ? DistanceType.Horizontal : DistanceType.Vertical;
}
