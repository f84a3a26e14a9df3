/*
 * Tells listeners of a hit by its shield flag alone, without the building.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player hit a building.</summary>
public struct BuildingAttackedNoReferenceEvent(bool hasShield) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool HasShield { get; } = hasShield;
}
