using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player has used a move.</summary>
public struct MoveUsedEvent(int movesLeftAfterUse) : IEvent
{
    public bool IsConsumed { get; set; }

    public int MovesLeftAfterUse { get; } = movesLeftAfterUse;
}
