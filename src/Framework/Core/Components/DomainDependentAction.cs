using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

public enum DomainDependentActionType
{
    SetInactive = 5,
    Disable = 10,
    Destroy = 15,
}

/// <summary>Takes away what doesn't belong where its scene is running.</summary>
public static class DomainDependentAction
{
    /// <exception cref="InvalidCastException">Only scene objects can be set inactive, and only components disabled.</exception>
    public static void Apply(DomainDependentActionType actionType, EngineObject target)
    {
        switch (actionType)
        {
            case DomainDependentActionType.SetInactive:
                ((SceneObject)target).SetActive(false);
                break;
            case DomainDependentActionType.Disable:
                ((Component)target).Enabled = false;
                break;
            case DomainDependentActionType.Destroy:
                target.Destroy();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(actionType), actionType, null);
        }
    }
}

/// <summary>Keeps its target only where the scene was opened by itself, for a test.</summary>
public sealed class OnlyOnPlayTest : Component
{
    public EngineObject Target { get; set; } = null!;

    public DomainDependentActionType Action { get; set; } = DomainDependentActionType.SetInactive;

    protected override void OnCreated()
    {
        if (Enabled && SceneObject.World.ActiveScene.Name != SceneObject.Scene?.Name)
            DomainDependentAction.Apply(Action, Target);
    }
}

/// <summary>Marks its target as meant for the whole game. A scene that is opened by itself keeps it too.</summary>
public sealed class OnlyOnLive : Component
{
    public EngineObject Target { get; set; } = null!;

    public DomainDependentActionType Action { get; set; } = DomainDependentActionType.SetInactive;
}
