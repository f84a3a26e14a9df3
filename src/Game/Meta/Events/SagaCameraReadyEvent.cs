using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town's camera knows its bounds.</summary>
public struct SagaCameraReadyEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
