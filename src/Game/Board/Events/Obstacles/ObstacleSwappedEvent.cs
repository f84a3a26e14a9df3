using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An obstacle has been swapped. Sent to its slot, to the item, then to all.</summary>
public struct ObstacleSwappedEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}
