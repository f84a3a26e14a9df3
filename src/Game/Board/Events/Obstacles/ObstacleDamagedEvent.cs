using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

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
