using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town has nothing more to show by itself.</summary>
[PublicAPI]
public struct SagaSequenceFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
