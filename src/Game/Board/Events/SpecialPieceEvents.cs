using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>A propeller looks for its target. Listeners add to the priorities; the sender disposes the event.</summary>
/// <param name="isRetake">Whether it looks again on its way.</param>
/// <param name="propellerIndex">-1 when none is flying.</param>
/// <param name="pendingHits">The hits that are on their way already, one entry a slot.</param>
/// <param name="propellerCells">The cells that the propellers start from.</param>
public struct BeforePropellerHitEvent(
    int width, int height, bool isCombo, bool isRetake, int propellerIndex, UArray<int>? pendingHits, int[]? propellerCells)
    : IEvent, IDisposable
{
    public bool IsConsumed { get; set; }

    public bool IsRetake { get; } = isRetake;

    public int PropellerIndex { get; } = propellerIndex;

    /// <summary>One entry a slot.</summary>
    public UArray<float> AdditionalPriorities { get; } = new(width * height, Allocator.Persistent);

    /// <summary>One entry a slot.</summary>
    public UArray<int> Levels { get; } = new(width * height, Allocator.Persistent);

    public bool IsCombo { get; } = isCombo;

    public int[]? PropellerCells { get; } = propellerCells;

    public UArray<int>? PendingHits { get; } = pendingHits;

    public readonly void Dispose()
    {
        AdditionalPriorities.Dispose();
        Levels.Dispose();
    }
}

/// <summary>A bomb has gone off.</summary>
public struct BombExplodedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A bomb has been used.</summary>
[PublicAPI]
public struct BombUsedEvent(BombData bombData, int slot, Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public BombData BombData { get; } = bombData;

    public int Slot { get; } = slot;

    public Item Item { get; } = item;
}

/// <summary>A special piece is about to act on cells. The sender owns their list.</summary>
public struct BoosterPreApplyEvent(int origin, UList<int> cells, bool forceToFill, int[]? sourceIndices) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Origin { get; } = origin;

    public UList<int> Cells { get; } = cells;

    public bool ForceToFill { get; } = forceToFill;

    /// <summary>The cells that the action came from.</summary>
    public int[]? SourceIndices { get; } = sourceIndices;
}

/// <summary>What set a special piece off.</summary>
public enum BoosterTriggerType
{
    Input = 0,
    Damage = 1,
    Other = 2,
}

/// <summary>A special piece fires. The two of a combo don't: they have a <see cref="MatchComboStartedEvent"/> together.</summary>
public struct BoosterTriggeredEvent(Item item, BoosterTriggerType triggerType) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public BoosterTriggerType TriggerType { get; } = triggerType;
}

/// <summary>Propellers are to leave the item alone.</summary>
public struct DisablePriorityRequest(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>Everything that a light ball had turned into special pieces has been set off.</summary>
public struct LightBallConversionCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Propellers are to want the item more or less than before.</summary>
public struct OnPriortyChangedEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>A propeller damages the cells around its start.</summary>
public struct OnPropellerTakeOffDamageEvent(int slotToHit, RangeParameters rangeParameters) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SlotToHit { get; } = slotToHit;

    public RangeParameters RangeParameters { get; } = rangeParameters;
}

/// <summary>
/// A propeller or the zeppelin has chosen its cells, or given them up. Whoever listens for priorities takes the list
/// over.
/// </summary>
public struct OnPropellerTargetChangedEvent(
    UnsafeList<int> targetCells, int propellerIndex, bool isRetarget, bool hasHit) : IEvent
{
    public bool IsConsumed { get; set; }

    public UnsafeList<int> TargetCells { get; } = targetCells;

    public int PropellerIndex { get; } = propellerIndex;

    public bool Retarget { get; } = isRetarget;

    public bool HasHit { get; } = hasHit;
}

/// <summary>A propeller has been made.</summary>
[PublicAPI]
public struct PropellerCreatedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A propeller has landed.</summary>
public struct PropellerExplodedEvent(int id, int level, RangeParameters landingRange, int targetSlot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int ID { get; } = id;

    public int Level { get; } = level;

    public RangeParameters LandingRange { get; } = landingRange;

    public int TargetSlot { get; } = targetSlot;
}

/// <summary>A propeller has taken off.</summary>
public struct PropellerUsedEvent(
    bool isFromInteraction, PropellerData propellerData, int slot, Item item, UList<int> alivePropellerIDs) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsFromInteraction { get; } = isFromInteraction;

    public PropellerData PropellerData { get; } = propellerData;

    public int Slot { get; } = slot;

    public Item Item { get; } = item;

    public UList<int> AlivePropellerIDs { get; } = alivePropellerIDs;
}
