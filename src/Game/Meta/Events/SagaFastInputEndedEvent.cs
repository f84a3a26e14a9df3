using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player taps at his ease again.</summary>
[PublicAPI]
public struct SagaFastInputEndedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
