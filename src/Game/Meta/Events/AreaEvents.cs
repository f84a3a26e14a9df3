using JetBrains.Annotations;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>An area has been loaded; it may still be switched off.</summary>
public struct SagaSceneLoadedEvent(AttackMetaSceneDetails? details) : IEvent
{
    public bool IsConsumed { get; set; }

    public AttackMetaSceneDetails? Details { get; } = details;
}

/// <summary>The upgrade view comes or goes.</summary>
public struct UpgradeProgressViewVisibilityChangedEvent(bool isVisible) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsVisible { get; } = isVisible;
}

/// <summary>The chest of a completed area is empty: the next area may open.</summary>
public struct MetaSceneChangeRequestEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The player has arrived in the next area.</summary>
public struct MetaSceneChangedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The town's area is about to make way for another.</summary>
public struct BeforeSagaSceneChangeEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The map of the towns is set up.</summary>
[PublicAPI]
public struct CityManagerSetupEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Asks for the name of the town that is shown.</summary>
public struct GetCurrentCollectionNameRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public string? CityName { get; set; }
}

/// <summary>The town is to make way for another scene.</summary>
public struct SagaSceneHideRequest : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Ends when the town is hidden.</summary>
    public Promise Promise { get; set; }
}

/// <summary>The town's area is loaded and set up.</summary>
public struct SagaSceneLoadedNoDetailEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The town is shown.</summary>
public struct SagaScenePrefabEnabledEvent(bool sagaSceneLoaded) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether its area is loaded already.</summary>
    public bool SagaSceneLoaded { get; } = sagaSceneLoaded;
}

/// <summary>Closes the view of an area that is not the player's own.</summary>
public struct SagaScenePreviewCloseRequest : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The town is to come back.</summary>
public struct SagaSceneShowRequest : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Ends when the town is shown again.</summary>
    public Promise Promise { get; set; }
}

/// <summary>The town has nothing more to show by itself.</summary>
[PublicAPI]
public struct SagaSequenceFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
