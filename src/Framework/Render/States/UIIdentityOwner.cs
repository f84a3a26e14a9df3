using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Draws a <see cref="UIIdentity"/>: is told when to show it and when to hide it. The last one created or enabled counts.</summary>
public sealed class UIIdentityOwner : Component
{
    private int m_changeCount;

    /// <summary>Runs before <see cref="OnShow"/>.</summary>
    public event Action? OnBeforeShow;

    public event Action? OnShow;

    public event Action? OnHide;

    public UIIdentity? IdentityAsset { get; set; }

    /// <summary>Plays in after the show callbacks and out after the hide callbacks. Unless it is set, the one on the object or below.</summary>
    public AnimationGroup? AnimationGroup
    {
        get => field ??= SceneObject.GetComponentInChildren<AnimationGroup>(includeInactive: true);
        set;
    }

    /// <summary>Something to wait for before the identity is shown. If it is hidden meanwhile, it isn't shown.</summary>
    public BeforeShowDelegate? OnBeforeShowPromise { get; set; }

    /// <returns>A promise that is done when the callbacks have run and the animation has begun.</returns>
    public async Promise SetVisibility(UIIdentity identity, bool visible)
    {
        if (identity.Original != IdentityAsset?.Original)
        {
            EngineLog.Error($"Identity {identity.Name} is not owned by {SceneObject.Name}");
            return;
        }

        int change = ++m_changeCount;
        try
        {
            if (visible)
            {
                if (OnBeforeShowPromise is not null)
                    await OnBeforeShowPromise();
                if (change != m_changeCount)
                    return;
                OnBeforeShow?.Invoke();
                OnShow?.Invoke();
            }
            else
            {
                OnHide?.Invoke();
            }
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Error invoking {(visible ? nameof(OnShow) : nameof(OnHide))} on {SceneObject.Name}", exception));
        }

        if (change != m_changeCount || !AnimationGroup.Exists())
            return;
        if (visible)
        {
            // It takes the pointer at once, and comes in when its pictures are there.
            AnimationGroup.EnableCanvas(true);
            await EngineHost.Current.Display.Prepare(SceneObject).ToPromise();
            if (change != m_changeCount)
                return;
        }

        AnimationGroup.Animate(visible);
    }

    protected override void OnCreated() => Register();

    protected override void OnEnabled() => Register();

    /// <summary>What still prepares isn't shown any more.</summary>
    protected override void OnDestroyed() => m_changeCount++;

    private void Register() => IdentityAsset?.Owner = this;
}
