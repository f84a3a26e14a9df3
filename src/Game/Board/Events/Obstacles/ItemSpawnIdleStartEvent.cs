using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The spawner's idle animation has begun. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemSpawnIdleStartEvent(Item targetItem, int layer) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item TargetItem { get; } = targetItem;

    public int Layer { get; } = layer;
}
