/*
 * Keeps at most one tween, in Handle, and leaves the tweens and the jumps to both ends to
 * subclasses. Each start runs in a fixed order: stop the old tween, jump to the end the pass
 * begins from, create the new tween, then let Begin add loops and the callback. Disabling the
 * object stops the tween where it is.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

/// <summary>Plays one tween from a start state to an end state or back.</summary>
public abstract class JTAnimationBase : Component
{
    /// <summary>Seconds of one pass.</summary>
    public float Duration { get; set; }

    public JTEase Ease { get; set; }

    /// <inheritdoc cref="TweenManager.SetLoops"/>
    public int LoopCount { get; set; }

    public TweenLoopType LoopType { get; set; }

    /// <summary>Only for callbacks that are part of the design; listeners alone aren't called.</summary>
    public DesignerEvent OnCompleted { get; } = new();

    public bool AnimateOnEnable { get; set; } = true;

    /// <summary>
    /// Negative counts are loops too.
    /// </summary>
    public bool IsLooping => LoopCount != 0;

    protected TweenHandle Handle { get; private set; }

    public void Animate(bool forward)
    {
        if (forward)
            AnimateForward();
        else
            AnimateBackward();
    }

    public void AnimateForward()
    {
        Stop();
        // Must come before the tween is created, as subclasses may give it only a target, as
        // JTPositionAnimation does.
        GoToStartState();
        Begin(InitiateAnimation());
    }

    public void AnimateBackward()
    {
        Stop();
        GoToEndState();
        Begin(InitiateAnimationReversed());
    }

    protected abstract TweenHandle InitiateAnimation();

    protected abstract TweenHandle InitiateAnimationReversed();

    protected abstract void GoToStartState();

    protected abstract void GoToEndState();

    protected override void OnEnabled()
    {
        if (AnimateOnEnable)
            AnimateForward();
    }

    protected override void OnDisabled() => Stop();

    private void Begin(TweenHandle handle)
    {
        Handle = handle.SetLoops(LoopType, LoopCount);
        // Bindings are counted at each start, so one added during a pass takes effect with the
        // next. The event travels as context because the static lambda can't capture it.
        if (OnCompleted.BoundCount > 0)
            handle.OnCompleted(new ContextParams(OnCompleted), static cp => ((DesignerEvent)cp.Context1!).Invoke());
    }

    private void Stop()
    {
        // On the first start this is still the default handle.
        Handle.Kill();
        Handle = default;
    }
}
