using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player swiped; nothing has been checked yet.</summary>
public struct BeforeCheckMatchSwapEvent(int srcCell, int dstCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SrcCell { get; } = srcCell;

    public int DstCell { get; } = dstCell;
}
