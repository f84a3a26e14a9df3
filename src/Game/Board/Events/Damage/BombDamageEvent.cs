using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>
/// A blast hits an item. Sent to the item's slot, to the item, then to all. Unless somebody prevents it, the last to hear it
/// destroys the item. One record serves all items of a cell, so whoever consumes it shields what lies below.
/// </summary>
public struct BombDamageEvent(int targetSlot, Item targetItem, Item bombItem, int damage, bool obstaclesOnly, int id, int reason)
    : IEvent, IDamageEvent
{
    public bool IsConsumed { get; set; }

    public int TargetSlot { get; } = targetSlot;

    /// <summary>Whether the hit is shown.</summary>
    public bool PlayParticle { get; set; } = true;

    public Item TargetItem { get; set; } = targetItem;

    /// <summary>The special piece that blew up, or none.</summary>
    public Item BombItem { get; } = bombItem;

    public int Damage { get; set; } = damage;

    /// <summary>Keeps the item from being destroyed.</summary>
    public bool IgnoreKill { get; set; }

    /// <summary>Plain items stay.</summary>
    public bool ObstaclesOnly { get; } = obstaclesOnly;

    /// <summary>Whether the item is destroyed for want of anybody who prevented it.</summary>
    public bool IsReceived { get; set; }

    /// <summary>The same for all hits of one blast.</summary>
    public int Id { get; set; } = id;

    public DamageResult Result { get; set; }

    public int Reason { get; } = reason;

    /// <summary>Where the blast came from, or -1.</summary>
    public int SourceSlot { get; set; } = bombItem.IsValid ? bombItem.Address.Slot : -1;

    public void SetReceived() => Result |= DamageResult.Received;
}
