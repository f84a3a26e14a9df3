using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player begins to tap through the town quickly.</summary>
public struct SagaFastInputStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
