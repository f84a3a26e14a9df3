using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Lets an icon answer to what lands on it. The icon's own animator rests until the last such animation has ended.</summary>
public sealed class IconAnimator : Component
{
    private int m_activeCount;
    private Vector3 m_restingScale;

    /// <summary>What is animated.</summary>
    public Transform Root { get; set; } = null!;

    public Transform Icon { get; set; } = null!;

    public Animator? Animator { get; set; }

    /// <summary>Adds one that animates the icon itself.</summary>
    public static IconAnimator Add(Component icon) => icon.SceneObject.AddComponent<IconAnimator>(a => a.Root = a.Icon = icon.Transform);

    public void SetAnimatorEnabled(bool isEnabled) => Animator?.Enabled = isEnabled;

    public Promise PlayScaleAnimationYoyoAsync(float targetScale, float duration, JTEase ease, float delay = 0f) =>
        Play(Root.JTScale(new Vector3(targetScale), duration, ease).SetDelay(delay).SetLoops(TweenLoopType.Yoyo, 1));

    public Promise PlayStretchAndSquashAnimationAsync(float strength, float frequency, float duration, float delay = 0f) =>
        Play(Root.JTSquashAndStretch(strength, frequency, duration).SetDelay(delay));

    private async Promise Play(TweenHandle tween)
    {
        SetAnimatorEnabled(false);
        if (m_activeCount++ == 0)
            m_restingScale = Root.LocalScale;
        await tween;
        if (--m_activeCount > 0 || !this.Exists())
            return;

        // An animation that began during another returns to a scale that was only passing.
        Root.LocalScale = m_restingScale;
        SetAnimatorEnabled(true);
    }
}
