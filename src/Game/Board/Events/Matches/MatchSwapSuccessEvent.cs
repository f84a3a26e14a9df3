/*
 * Carries a swap's two cells, source first; both are ints, so the compiler accepts them in either
 * order.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A swap is carried out.</summary>
public struct MatchSwapSuccessEvent(int srcCell, int dstCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SrcCell { get; } = srcCell;

    public int DstCell { get; } = dstCell;
}
