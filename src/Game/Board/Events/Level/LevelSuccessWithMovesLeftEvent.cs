using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The level is won and the moves that are left earn their reward now.</summary>
public struct LevelSuccessWithMovesLeftEvent(int movesLeft) : IEvent
{
    public bool IsConsumed { get; set; }

    public int MovesLeft { get; } = movesLeft;
}
