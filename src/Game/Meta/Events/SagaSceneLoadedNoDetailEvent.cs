using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town's area is loaded and set up.</summary>
public struct SagaSceneLoadedNoDetailEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
