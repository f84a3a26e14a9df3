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
