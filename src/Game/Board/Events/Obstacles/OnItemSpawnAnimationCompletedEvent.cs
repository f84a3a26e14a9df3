using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item has come out of its spawner. Sent to the item.</summary>
public struct OnItemSpawnAnimationCompletedEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}
