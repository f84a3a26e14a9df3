/*
 * Runs the in and out animations as tweens over a Vector4, while subclasses read, write and
 * convert the actual property. AnimateIn and AnimateOut pick a start through GetStart and pass it
 * to the private Animate, which kills the earlier tween and adds a new one to the TweenManager.
 * Its callback writes each value back through FromFloat4 and SetValue. An animation group comes in
 * through the two receiver methods, which first put the property at the opposite end.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

/// <inheritdoc/>
public abstract class AnimationBase<TTarget, TValue> : AnimationBase, IAnimationGroupReceiver
    where TTarget : Component
    where TValue : struct
{
    private const string DurationMultiplierKey = "anim_duration_multiplier";
    private const float ShortestSeconds = 0.001f;

    /// <summary>Whose property is animated.</summary>
    public TTarget Target { get; set; } = null!;

    /// <summary>Whether the animation begins its life in the in state.</summary>
    public bool InitialState { get; set; }

    /// <summary>Follows an <see cref="AnimationGroup"/> above that doesn't list the animation.</summary>
    public bool UseAnimationGroupBroadcast { get; set; }

    /// <inheritdoc cref="AnimationBase.SetStartFromFixedState"/>
    public bool StartFromFixedState { get; set; }

    /// <summary>Applies the loop settings.</summary>
    public bool Loop { get; set; }

    public TweenLoopType LoopType { get; set; } = TweenLoopType.Yoyo;

    /// <inheritdoc cref="TweenManager.SetLoops"/>
    public int LoopCount { get; set; } = -1;

    /// <summary>A loop begins by itself.</summary>
    public bool StartOnAwake { get; set; } = true;

    public TValue InValue { get; set; }

    /// <summary>Seconds before the factor of <see cref="GetInDuration"/>.</summary>
    public float InDuration { get; set; } = 1f;

    /// <summary>Takes <see cref="InEaseSelector"/> in place of <see cref="InEase"/>.</summary>
    public bool AllowCustomInEase { get; set; }

    public JTEase InEase { get; set; } = JTEase.InOutQuint;

    public EaseSelector InEaseSelector { get; set; } = EaseSelector.Default;

    public float InDelay { get; set; }

    public TValue OutValue { get; set; }

    /// <inheritdoc cref="InDuration"/>
    public float OutDuration { get; set; } = 1f;

    /// <summary>Takes <see cref="OutEaseSelector"/> in place of <see cref="OutEase"/>.</summary>
    public bool AllowCustomOutEase { get; set; }

    public JTEase OutEase { get; set; } = JTEase.InOutQuint;

    public EaseSelector OutEaseSelector { get; set; } = EaseSelector.Default;

    public float OutDelay { get; set; }

    public DesignerEvent OnInStarted { get; } = new();

    public DesignerEvent OnInCompleted { get; } = new();

    public DesignerEvent OnOutStarted { get; } = new();

    public DesignerEvent OnOutCompleted { get; } = new();

    /// <summary>
    /// Read anew for each animation, so a change counts from the next start. Only durations are
    /// multiplied, not delays.
    /// </summary>
    private static float DurationMultiplier => Config.Get(DurationMultiplierKey, 1f);

    /// <summary>
    /// Counts from the next AnimateIn; a running tween keeps its values. The ease has no effect
    /// while AllowCustomInEase is on, and leaving out the delay resets it to 0.
    /// </summary>
    public void SetIn(TValue value, float seconds, JTEase ease = JTEase.InOutQuint, float delay = 0f)
    {
        InValue = value;
        InDuration = seconds;
        InEase = ease;
        InDelay = delay;
    }

    /// <summary>
    /// Unlike SetIn it leaves the delay as it was.
    /// </summary>
    public void SetOut(TValue value, float seconds, JTEase ease = JTEase.InOutQuint)
    {
        OutValue = value;
        OutDuration = seconds;
        OutEase = ease;
    }

    public JTEase GetInEase() => AllowCustomInEase ? InEaseSelector : InEase;

    public JTEase GetOutEase() => AllowCustomOutEase ? OutEaseSelector : OutEase;

    public override float GetInDuration() => InDuration * DurationMultiplier;

    public override float GetInDelay() => InDelay;

    public override float GetOutDuration() => OutDuration * DurationMultiplier;

    public override float GetOutDelay() => OutDelay;

    public override DesignerEvent GetOnInCompletedEvent() => OnInCompleted;

    public override DesignerEvent GetOnOutCompletedEvent() => OnOutCompleted;

    public override void AnimateIn()
    {
        // The start is read before the old tween is killed, so an interrupted animation goes on
        // from where it is: stopped at 0.4 on the way out, it runs from 0.4 to the in value over
        // the full duration.
        Animate(GetStart(OutValue), InValue, GetInDuration(), GetInEase(), InDelay, OnInCompleted);
        // Raised at once, even if a delay still holds the movement. When the duration is too short
        // for a tween, OnInCompleted has already come before it.
        OnInStarted.Invoke();
    }

    public override void AnimateOut()
    {
        Animate(GetStart(InValue), OutValue, GetOutDuration(), GetOutEase(), OutDelay, OnOutCompleted);
        OnOutStarted.Invoke();
    }

    public override void SetState(bool e) => SetValue(e ? InValue : OutValue);

    public override void SetInitialState(bool initialState)
    {
        InitialState = initialState;
        SetState(initialState);
    }

    public override void SetStartFromFixedState(bool startFromFixedState) => StartFromFixedState = startFromFixedState;

    void IAnimationGroupReceiver.OnAnimationGroupInStart()
    {
        if (!UseAnimationGroupBroadcast)
            return;
        // Makes the animation start from the out value even without StartFromFixedState, as
        // GetStart then reads this value back.
        SetValue(OutValue);
        AnimateIn();
    }

    void IAnimationGroupReceiver.OnAnimationGroupOutStart()
    {
        if (!UseAnimationGroupBroadcast)
            return;
        SetValue(InValue);
        AnimateOut();
    }

    protected virtual JTInterpolation GetInterpolationMethod() => JTInterpolation.Lerp;

    /// <summary>
    /// Has to be undone by FromFloat4, since start and end values pass through both.
    /// </summary>
    protected abstract Vector4 ToFloat4(TValue value);

    protected abstract TValue FromFloat4(Vector4 value);

    protected abstract TValue GetCurrent();

    protected abstract void SetValue(TValue value);

    protected override void OnCreated()
    {
        // A loop that starts here ignores InitialState. Otherwise the state is set without a tween
        // or an event.
        if (StartOnAwake && Loop)
            AnimateIn();
        else
            SetState(InitialState);
    }

    /// <summary>Nobody else would end a loop.</summary>
    protected override void OnDestroyed() => CurrentTween.Kill();

    private TValue GetStart(TValue fixedValue)
    {
        if (!StartFromFixedState)
            return GetCurrent();
        // Written at once and not only with the first step of the tween, so the property shows its
        // start value during a delay.
        SetValue(fixedValue);
        return fixedValue;
    }

    private void Animate(TValue from, TValue to, float duration, JTEase ease, float delay, DesignerEvent onCompleted)
    {
        CurrentTween.Kill();
        // Put this way round, the test also catches NaN. The end value and the completed event
        // come at once, and neither delay nor loop settings apply.
        if (!(duration > ShortestSeconds))
        {
            SetValue(to);
            onCompleted.Invoke();
            return;
        }

        // Carries what the static callbacks need, so they capture nothing. They cast by position:
        // Context1 is the animation, Context2 the event.
        ContextParams contextParams = new(this, onCompleted);
        CurrentTween = DI.Resolve<TweenManager>().Add(
            ToFloat4(from), ToFloat4(to), duration, ease, GetInterpolationMethod(), contextParams, static (in cp, in _, _, current) =>
            {
                var animation = (AnimationBase<TTarget, TValue>)cp.Context1!;
                animation.SetValue(animation.FromFloat4(current));
            });
        CurrentTween.OnCompleted(contextParams, static cp => ((DesignerEvent)cp.Context2!).Invoke());
        if (Loop)
            CurrentTween.SetLoops(LoopType, LoopCount);
        if (delay > ShortestSeconds)
            CurrentTween.SetDelay(delay);
    }
}
