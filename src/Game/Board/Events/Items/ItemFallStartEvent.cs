using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item begins to fall. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemFallStartEvent(Item item, int previousCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int PreviousCell { get; } = previousCell;
}
