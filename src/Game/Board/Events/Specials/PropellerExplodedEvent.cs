/*
 * Hands listeners a landed propeller's id, level, landing range and target slot, all fixed at
 * construction, while IsConsumed can still be set.
 */
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A propeller has landed.</summary>
public struct PropellerExplodedEvent(int id, int level, RangeParameters landingRange, int targetSlot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int ID { get; } = id;

    public int Level { get; } = level;

    public RangeParameters LandingRange { get; } = landingRange;

    public int TargetSlot { get; } = targetSlot;
}
