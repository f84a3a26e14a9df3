using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>Special pieces for the start of a level were bought.</summary>
public struct PreLevelBoosterPurchasedEvent(int index) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Index { get; } = index;
}
