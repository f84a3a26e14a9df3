using JetBrains.Annotations;
using Tallbrook.Board.PowerUps;
using Tallbrook.Economy;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Events;

/// <summary>The cauldron was taken up, or has ended. Sent on the global bus.</summary>
public struct CauldronPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    public bool IsEnabled { get; } = isEnabled;

    public bool IsInstant { get; } = isInstant;
}

/// <summary>The gun was taken up, put back or used. Sent on the global bus.</summary>
public struct GunPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether it waits for a target.</summary>
    public bool IsEnabled { get; } = isEnabled;

    /// <summary>Whether it has just got one.</summary>
    public bool IsInstant { get; } = isInstant;
}

/// <summary>The hammer was taken up, put back or used. Sent on the global bus.</summary>
public struct HammerPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether it waits for a target.</summary>
    public bool IsEnabled { get; } = isEnabled;

    /// <summary>Whether it has just got one.</summary>
    public bool IsInstant { get; } = isInstant;
}

/// <summary>The hydrant was taken up, put back or used. Sent on the global bus.</summary>
public struct HydrantPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether it waits for a target.</summary>
    public bool IsEnabled { get; } = isEnabled;

    /// <summary>Whether it has just got one.</summary>
    public bool IsInstant { get; } = isInstant;
}

/// <summary>A power-up of one kind was taken up, put back or used.</summary>
public interface IPowerUpStateChangeEvent : IEvent
{
    /// <summary>Whether it waits for a target.</summary>
    bool IsEnabled { get; }

    /// <summary>Whether it has just got one.</summary>
    bool IsInstant { get; }
}

/// <summary>Special pieces are about to be placed at the start of the level.</summary>
public struct OnBoosterPlacementRequestedEvent(int boosterCount) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>How many in all: whoever places some of his own adds them.</summary>
    public int BoosterCount { get; set; } = boosterCount;
}

/// <summary>A power-up has changed the board. Sent on the board's bus, then on the global one.</summary>
public struct PowerUpBoardActionFinishedEvent(int hitLeftChangeAmount) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The hits at obstacles that it did.</summary>
    public int HitLeftChangeAmount { get; } = hitLeftChangeAmount;
}

/// <summary>A power-up begins to change the board. Sent on the board's bus, then on the global one.</summary>
public struct PowerUpBoardActionStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A power-up is about to damage cells. The sender owns their list.</summary>
public struct PowerUpBoardDamageEvent(int cell, UList<int> cells) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Cell { get; } = cell;

    public UList<int> Cells { get; } = cells;
}

/// <summary>A power-up was taken from the bar.</summary>
public struct PowerUpClickedEvent(PowerUpDefinition definition) : IEvent
{
    public bool IsConsumed { get; set; }

    public PowerUpDefinition Definition { get; } = definition;
}

/// <summary>A power-up has got its target. Sent on the global bus.</summary>
public struct PowerUpExecutionFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A power-up waits for a target. Sent on the global bus.</summary>
public struct PowerUpExecutionStartedEvent(bool ignoreMaskedBorder) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Leaves the frame of the board as it is.</summary>
    public bool IgnoreMaskedBorder { get; } = ignoreMaskedBorder;
}

/// <summary>The player tapped a slot with a power-up.</summary>
[PublicAPI]
public struct PowerUpSlotClickEvent(int slot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Slot { get; } = slot;
}

/// <summary>A power-up is to be heard.</summary>
public struct PowerUpSoundEvent(PowerUpDefinition powerUpDefinition) : IEvent
{
    public bool IsConsumed { get; set; }

    public PowerUpDefinition PowerUpDefinition { get; } = powerUpDefinition;
}

/// <summary>A power-up has been used up.</summary>
public struct PowerUpUsedEvent(PowerUpDefinition powerUpDefinition, int index) : IEvent
{
    public bool IsConsumed { get; set; }

    public PowerUpDefinition PowerUpDefinition { get; } = powerUpDefinition;

    /// <summary>Its place in the bar.</summary>
    public int Index { get; } = index;
}

/// <summary>A special piece was placed at the start of the level.</summary>
[PublicAPI]
public struct PreLevelBoosterPlacedEvent(int index, bool isFree) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Index { get; } = index;

    public bool IsFree { get; } = isFree;
}

/// <summary>The special pieces that the player chose stand on the board.</summary>
public struct PreLevelBoosterPlacementFinishedEvent(bool hasPlacedAnyBooster, int placedBoosterCount) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool HasPlacedAnyBooster { get; } = hasPlacedAnyBooster;

    public int PlacedBoosterCount { get; } = placedBoosterCount;
}

/// <summary>The swapping glove was taken up, put back or used. Sent on the global bus.</summary>
public struct SwapPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether it waits for a target.</summary>
    public bool IsEnabled { get; } = isEnabled;

    /// <summary>Whether it has just got one.</summary>
    public bool IsInstant { get; } = isInstant;
}

/// <summary>The train was taken up, put back or used. Sent on the global bus.</summary>
public struct TrainPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether it waits for a target.</summary>
    public bool IsEnabled { get; } = isEnabled;

    /// <summary>Whether it has just got one.</summary>
    public bool IsInstant { get; } = isInstant;
}

/// <summary>The player wants to buy what he has run out of. Sent on the global bus.</summary>
public struct TryBuyPowerUpEvent(PurchasableItemDefinition definition) : IEvent
{
    public bool IsConsumed { get; set; }

    public PurchasableItemDefinition Definition { get; } = definition;
}

/// <summary>The zeppelin was taken up, put back or used. Sent on the global bus.</summary>
public struct ZeplinPowerUpStateChangeEvent(bool isEnabled, bool isInstant) : IPowerUpStateChangeEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether it waits for a target.</summary>
    public bool IsEnabled { get; } = isEnabled;

    /// <summary>Whether it has just got one.</summary>
    public bool IsInstant { get; } = isInstant;
}

/// <summary>The zeppelin has chosen its cells. The sender owns their list.</summary>
public struct ZeplinTargetedEvent(UnsafeList<int> targetCellIndex) : IEvent
{
    public bool IsConsumed { get; set; }

    public UnsafeList<int> TargetCellIndex { get; } = targetCellIndex;
}
