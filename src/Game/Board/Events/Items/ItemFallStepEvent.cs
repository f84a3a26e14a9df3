using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>
/// An item falls on into the next cell. Sent to the item's slot and to the item, at the start of a fall also to all.
/// </summary>
public struct ItemFallStepEvent(Item item, int? srcIndex, int dstIndex) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    /// <summary>None at the start of the fall.</summary>
    public int? SrcIndex { get; } = srcIndex;

    public int DstIndex { get; } = dstIndex;
}
