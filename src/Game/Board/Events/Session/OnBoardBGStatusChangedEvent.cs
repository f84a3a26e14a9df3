using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The background of a cell has changed.</summary>
public struct OnBoardBGStatusChangedEvent(int cellIndex) : IEvent
{
    public bool IsConsumed { get; set; }

    public int CellIndex { get; } = cellIndex;
}
