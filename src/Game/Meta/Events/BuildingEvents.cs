using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player has paid for a level; the building may still show the old one.</summary>
public struct BuildingUpgradedEvent(Building building, int nextLevel) : IEvent
{
    public bool IsConsumed { get; set; }

    public Building Building { get; } = building;

    public int NextLevel { get; } = nextLevel;

    public bool PlayFairyAnimation { get; set; } = true;

    public float AnimationLength { get; set; } = 1f;
}

/// <summary>The player has paid for a repair.</summary>
public struct BuildingRepairedEvent(Building building) : IEvent
{
    public bool IsConsumed { get; set; }

    public Building Building { get; } = building;
}

/// <summary>The workers begin an upgrade.</summary>
public struct BuildingUpgradeStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The workers begin a repair.</summary>
public struct BuildingRepairStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The workers are done, and the building takes its new look.</summary>
[PublicAPI]
public struct BuildingUpgradeOrRepairAnimationCompleteEvent(Building targetBuilding) : IEvent
{
    public bool IsConsumed { get; set; }

    public Building TargetBuilding { get; } = targetBuilding;
}
