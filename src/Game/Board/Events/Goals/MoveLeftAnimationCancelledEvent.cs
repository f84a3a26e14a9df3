using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The moves that are left earn their reward without being shown.</summary>
public struct MoveLeftAnimationCancelledEvent(float scoreMultiplier) : IEvent
{
    public bool IsConsumed { get; set; }

    public float ScoreMultiplier { get; } = scoreMultiplier;
}
