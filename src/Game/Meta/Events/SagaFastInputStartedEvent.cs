using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player begins to tap through the town quickly.</summary>
[PublicAPI]
public struct SagaFastInputStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
