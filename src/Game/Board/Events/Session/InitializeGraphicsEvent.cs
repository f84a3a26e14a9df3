using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item's graphic is in place. Sent to the item's slot, to the item, then to all.</summary>
public struct InitializeGraphicsEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}
