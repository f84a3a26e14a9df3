using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The bar of the collecting event has reached the end of a step.</summary>
public struct ZivavavStepCompletedEvent(ZivavavStep step) : IEvent
{
    public bool IsConsumed { get; set; }

    public ZivavavStep Step { get; } = step;
}
