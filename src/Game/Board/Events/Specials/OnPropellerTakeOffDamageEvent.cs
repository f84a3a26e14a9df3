using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A propeller damages the cells around its start.</summary>
public struct OnPropellerTakeOffDamageEvent(int slotToHit, RangeParameters rangeParameters) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SlotToHit { get; } = slotToHit;

    public RangeParameters RangeParameters { get; } = rangeParameters;
}
