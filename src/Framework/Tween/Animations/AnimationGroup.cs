using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// Plays the animations of a screen or an object together and tells when the longest one has ended. What a new direction
/// interrupts never completes.
/// </summary>
public sealed class AnimationGroup : Component
{
    /// <summary>Makes the group known to designer data.</summary>
    public AnimationGroupReferenceAsset? ReferenceAsset { get; set; }

    /// <summary>Switched on when the group animates in, and off when it has animated out.</summary>
    public Canvas? TargetCanvas { get; set; }

    /// <summary>Whether the group begins its life in the in state.</summary>
    public bool InitialState { get; set; }

    /// <inheritdoc cref="AnimationBase.SetStartFromFixedState"/>
    public bool StartFromFixedState { get; set; }

    /// <summary>Animates in when the group is switched on, and out when it is switched off.</summary>
    public bool UseEnabledCallbacks { get; set; }

    public AnimationBase[] Animations { get; set; } = [];

    public DesignerEvent OnInCompleted { get; } = new();

    public DesignerEvent OnOutCompleted { get; } = new();

    public void AnimateIn()
    {
        foreach (AnimationBase animation in Animations)
            animation.AnimateIn();
        EnableCanvas(true);
        Broadcast(static receiver => receiver.OnAnimationGroupInStart());
    }

    public void AnimateOut()
    {
        foreach (AnimationBase animation in Animations)
            animation.AnimateOut();
        Broadcast(static receiver => receiver.OnAnimationGroupOutStart());
    }

    public void Animate(bool @in)
    {
        if (@in)
            AnimateIn();
        else
            AnimateOut();
    }

    /// <summary>Shows the in values or the out values at once. The canvas stays as it is.</summary>
    public void SetState(bool b)
    {
        KillActiveTweens();
        foreach (AnimationBase animation in Animations)
            animation.SetState(b);
    }

    public void SetOut() => SetState(false);

    public void KillActiveTweens()
    {
        foreach (AnimationBase animation in Animations)
        {
            if (animation.Exists())
                animation.CurrentTween.Kill();
        }
    }

    /// <summary>Completes when no animation runs any more; each of them takes at least a frame.</summary>
    public async Promise WaitAsync()
    {
        foreach (AnimationBase animation in Animations)
            await animation.CurrentTween;
    }

    protected override void OnCreated()
    {
        if (ReferenceAsset is not null)
            ReferenceAsset.Group = this;
        if (Animations.Length == 0)
            return;
        // Of equally long ones the first.
        Animations.MaxBy(a => a.GetInDuration() + a.GetInDelay())!.GetOnInCompletedEvent().Add(OnInAnimationsCompleted);
        Animations.MaxBy(a => a.GetOutDuration() + a.GetOutDelay())!.GetOnOutCompletedEvent().Add(OnOutAnimationsCompleted);
        foreach (AnimationBase animation in Animations)
        {
            animation.SetInitialState(InitialState);
            animation.SetStartFromFixedState(StartFromFixedState);
        }

        EnableCanvas(InitialState);
    }

    protected override void OnEnabled()
    {
        if (UseEnabledCallbacks)
            AnimateIn();
    }

    protected override void OnDisabled()
    {
        if (UseEnabledCallbacks && !Service.AppIsQuitting)
            AnimateOut();
    }

    protected override void OnDestroyed()
    {
        // The next scene's group may have taken its place already.
        if (ReferenceAsset?.Group == this)
            ReferenceAsset.Group = null;
        KillActiveTweens();
    }

    private void OnInAnimationsCompleted()
    {
        OnInCompleted.Invoke();
        Broadcast(static receiver => receiver.OnAnimationGroupInCompleted());
    }

    private void OnOutAnimationsCompleted()
    {
        EnableCanvas(false);
        OnOutCompleted.Invoke();
        Broadcast(static receiver => receiver.OnAnimationGroupOutCompleted());
    }

    internal void EnableCanvas(bool isEnabled)
    {
        if (TargetCanvas.Exists())
            TargetCanvas.Enabled = isEnabled;
    }

    private void Broadcast(Action<IAnimationGroupReceiver> call)
    {
        List<IAnimationGroupReceiver> receivers = [];
        SceneObject.GetComponentsInChildren(receivers);
        foreach (IAnimationGroupReceiver receiver in receivers)
            call(receiver);
    }
}
