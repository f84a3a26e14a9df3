using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>
/// An item is about to be destroyed; it still stands on the board. Sent to the item's slot, to the item, then to all.
/// </summary>
public struct WillDestroyItemEvent(Item item, bool isInternal, int reason, int sourceSlot) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public bool IsInternal { get; } = isInternal;

    /// <summary>Tells one blast or match from another.</summary>
    public int Reason { get; } = reason;

    /// <summary>Where the destruction came from.</summary>
    public int SourceSlot { get; } = sourceSlot;
}
