using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The number of moves left has been set.</summary>
public struct MovesLeftChangedEvent(int movesLeft) : IEvent
{
    public bool IsConsumed { get; set; }

    public int MovesLeft { get; } = movesLeft;
}
