using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A lost level goes on.</summary>
public struct LevelFail_AddMovesEvent(int addedMoves) : IEvent
{
    public bool IsConsumed { get; set; }

    public int AddedMoves { get; } = addedMoves;
}
