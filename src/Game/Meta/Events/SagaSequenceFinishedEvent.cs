using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town has nothing more to show by itself.</summary>
public struct SagaSequenceFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
