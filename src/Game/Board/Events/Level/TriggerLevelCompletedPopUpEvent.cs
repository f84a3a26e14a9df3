using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The level is won. Sent on the global bus.</summary>
public struct TriggerLevelCompletedPopUpEvent(int leftMoves) : IEvent
{
    public bool IsConsumed { get; set; }

    public int LeftMoves { get; } = leftMoves;
}
