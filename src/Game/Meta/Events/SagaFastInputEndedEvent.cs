using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player taps at his ease again.</summary>
public struct SagaFastInputEndedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
