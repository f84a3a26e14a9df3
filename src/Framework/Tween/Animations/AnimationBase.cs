using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

/// <summary>Moves one property between a value for "in" and one for "out".</summary>
public abstract class AnimationBase : Component
{
    /// <summary>The animation that runs; no longer valid when it has ended.</summary>
    public TweenHandle CurrentTween { get; protected set; }

    /// <summary>Stops the present animation, which then never completes, and goes to the in value.</summary>
    public abstract void AnimateIn();

    /// <summary>Stops the present animation, which then never completes, and goes to the out value.</summary>
    public abstract void AnimateOut();

    public void Animate(bool @in)
    {
        if (@in)
            AnimateIn();
        else
            AnimateOut();
    }

    /// <summary>Seconds as they are played; all animations of the game follow one factor.</summary>
    public abstract float GetInDuration();

    public abstract float GetInDelay();

    /// <inheritdoc cref="GetInDuration"/>
    public abstract float GetOutDuration();

    public abstract float GetOutDelay();

    public abstract DesignerEvent GetOnInCompletedEvent();

    public abstract DesignerEvent GetOnOutCompletedEvent();

    /// <summary>Shows the in value or the out value at once. An animation that runs goes on.</summary>
    public abstract void SetState(bool e);

    /// <inheritdoc cref="SetState"/>
    public abstract void SetInitialState(bool initialState);

    /// <summary>Whether each animation begins at the value of the other state instead of the present one.</summary>
    public abstract void SetStartFromFixedState(bool startFromFixedState);
}
