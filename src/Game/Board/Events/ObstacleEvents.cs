using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A group of bear boxes has burst.</summary>
public struct BearBoxExplodedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A group of bear boxes was hit.</summary>
public struct BearHitEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A bird has come one cell closer to the bottom.</summary>
public struct BirdFallStepEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The item's idle animation has begun. Sent to the item's slot, to the item, then to all.</summary>
[PublicAPI]
public struct ConvertOnCascadeIdleStartEvent(Item item, int idleAnimationCount) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int IdleAnimationCount { get; } = idleAnimationCount;
}

/// <summary>The spawner's idle animation has begun. Sent to the item's slot, to the item, then to all.</summary>
public struct ItemSpawnIdleStartEvent(Item targetItem, int layer) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item TargetItem { get; } = targetItem;

    public int Layer { get; } = layer;
}

/// <summary>A lollipop or its box was hit.</summary>
public struct LollipopDamagedEvent(bool isDestroyed) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsDestroyed { get; } = isDestroyed;
}

/// <summary>An obstacle has taken a hit.</summary>
public struct ObstacleDamagedEvent : IEvent
{
    public ObstacleDamagedEvent(Item item, bool reduceHitCount)
    {
        Item = item;
        ReduceHitCount = reduceHitCount;
    }

    /// <summary>For obstacles that are no single item.</summary>
    public ObstacleDamagedEvent(int slot, bool reduceHitCount)
    {
        OverrideSlot = slot;
        ReduceHitCount = reduceHitCount;
    }

    public bool IsConsumed { get; set; }

    public Item Item { get; }

    public int? OverrideSlot { get; init; }

    /// <summary>Whether the level is one hit closer to its end.</summary>
    public bool ReduceHitCount { get; }
}

/// <summary>An obstacle has been swapped. Sent to its slot, to the item, then to all.</summary>
public struct ObstacleSwappedEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>An item has come out of its spawner. Sent to the item.</summary>
public struct OnItemSpawnAnimationCompletedEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>An item has come to the bottom and is about to be collected.</summary>
[PublicAPI]
public struct ReachBottomDestroyBeforeCollectEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>The item's idle animation has begun. Sent to the item's slot, to the item, then to all.</summary>
public struct ReachBottomDestroyIdleStartEvent(Item item, int idleAnimationId) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int IdleAnimationId { get; } = idleAnimationId;
}

/// <summary>The turtle's idle animation has begun. Sent to the item's slot, to the item, then to all.</summary>
public struct TurtleIdleStartEvent(Item item, int idleAnimationCount) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public int IdleAnimationCount { get; } = idleAnimationCount;
}
