using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Two special pieces together are about to act from a cell.</summary>
public struct BeforeBoardDamageAppliedEvent(int targetCellIndex, int[]? sourceCellIndices) : IEvent
{
    public bool IsConsumed { get; set; }

    public int TargetCellIndex { get; } = targetCellIndex;

    /// <summary>The cells that the pieces came from.</summary>
    public int[]? SourceCellIndices { get; } = sourceCellIndices;
}

/// <summary>A blast is about to reach a cell.</summary>
public struct BeforeBombDamageEvent(int originCell, int targetCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int OriginCell { get; } = originCell;

    public int TargetCell { get; } = targetCell;
}

/// <summary>A match is about to damage a cell.</summary>
[PublicAPI]
public struct BeforeMatchDamageEvent(int sourceCell, int targetCell) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SourceCell { get; } = sourceCell;

    public int TargetCell { get; } = targetCell;
}

/// <summary>Obstacles were added to the board.</summary>
public struct BoardHitCountAdjustedEvent(int hitSumChange, int hitLeftChange) : IEvent
{
    public bool IsConsumed { get; set; }

    public int HitSumChange { get; } = hitSumChange;

    public int HitLeftChange { get; } = hitLeftChange;
}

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

/// <summary>How an item answered damage.</summary>
[Flags]
public enum DamageResult
{
    None = 0,
    Received = 1,

    /// <summary>Nothing below the item is damaged.</summary>
    Consumed = 2,

    /// <summary>The hit isn't shown.</summary>
    PreventVfx = 4,
}

public static class DamageResultExtensions
{
    public static bool ContainsAny(this DamageResult result, DamageResult other) => (result & other) != 0;
}

/// <summary>Damage of any kind on its way to an item.</summary>
public interface IDamageEvent
{
    Item TargetItem { get; }

    int Damage { get; set; }

    /// <summary>The item takes the hit.</summary>
    void SetReceived();
}

/// <summary>A match damages an item in or beside it. Sent to the item, then to all.</summary>
public struct LinkDamageEvent(int originSlot, int targetSlot, Item targetItem, int chainId, int damage, int id) : IEvent, IDamageEvent
{
    /// <summary>Consuming the event also tells the dealer, in <see cref="Result"/>.</summary>
    public bool IsConsumed
    {
        readonly get;
        set
        {
            field = value;
            if (value)
                Result |= DamageResult.Consumed;
        }
    }

    /// <summary>The matched cell.</summary>
    public int OriginSlot { get; } = originSlot;

    public int TargetSlot { get; } = targetSlot;

    public Item TargetItem { get; set; } = targetItem;

    public int Damage { get; set; } = damage;

    /// <summary>The same for all damage of one match.</summary>
    public int Id { get; set; } = id;

    /// <summary>The chain that was matched.</summary>
    public int ChainId { get; } = chainId;

    public DamageResult Result { get; set; }

    public void SetReceived()
    {
        Result |= DamageResult.Received;
        LinkDamageReceivedEvent received = new(TargetItem);
        GameSession.Current!.EventManager.SendToItemBroadcast(ref received, TargetItem, sendToSlot: false);
    }
}

/// <summary>A match has damaged an item beside it. Sent to the item, then to all.</summary>
[PublicAPI]
public struct LinkDamageReceivedEvent(Item targetItem) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item TargetItem { get; } = targetItem;
}
