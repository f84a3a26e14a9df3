/*
 * Passes the four callbacks that an AnimationGroup broadcasts on to designer events, one event for
 * each moment. The group finds this component by searching its own object and those below it for
 * IAnimationGroupReceiver, which is why explicit implementations are enough.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

/// <summary>Lets the design of a screen react to its animation group.</summary>
public sealed class AnimationGroupBroadcastReceiver : Component, IAnimationGroupReceiver
{
    public DesignerEvent OnInStart { get; } = new();

    public DesignerEvent OnInCompleted { get; } = new();

    public DesignerEvent OnOutStart { get; } = new();

    public DesignerEvent OnOutCompleted { get; } = new();

    void IAnimationGroupReceiver.OnAnimationGroupInStart() => OnInStart.Invoke();

    void IAnimationGroupReceiver.OnAnimationGroupInCompleted() => OnInCompleted.Invoke();

    void IAnimationGroupReceiver.OnAnimationGroupOutStart() => OnOutStart.Invoke();

    void IAnimationGroupReceiver.OnAnimationGroupOutCompleted() => OnOutCompleted.Invoke();
}
