/*
 * Carries two separate changes, to the sum of hits and to the hits left, both fixed at
 * construction.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Obstacles were added to the board.</summary>
public struct BoardHitCountAdjustedEvent(int hitSumChange, int hitLeftChange) : IEvent
{
    public bool IsConsumed { get; set; }

    public int HitSumChange { get; } = hitSumChange;

    public int HitLeftChange { get; } = hitLeftChange;
}
