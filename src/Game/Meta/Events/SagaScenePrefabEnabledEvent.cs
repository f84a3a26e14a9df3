using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The town is shown.</summary>
public struct SagaScenePrefabEnabledEvent(bool sagaSceneLoaded) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether its area is loaded already.</summary>
    public bool SagaSceneLoaded { get; } = sagaSceneLoaded;
}
