using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item has landed. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemFallEndEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}
