using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>A rect that slides out of the view and back. It is back whenever it is enabled.</summary>
public class SlidingPanel : Component
{
    private TweenHandle m_tweenHandle;

    /// <summary>The anchored position along the <see cref="Axis"/>.</summary>
    public float HiddenPosition { get; set; } = -276f;

    /// <inheritdoc cref="HiddenPosition"/>
    public float VisiblePosition { get; set; } = 390.5f;

    public LayoutAxis Axis { get; set; } = LayoutAxis.Vertical;

    public float AnimationDuration { get; set; } = 0.5f;

    public JTEase AnimationEaseType { get; set; } = JTEase.OutQuad;

    public float AnimationInDelay { get; set; }

    public float AnimationOutDelay { get; set; }

    public bool IsAnimating => m_tweenHandle.IsValid;

    public void Slide(bool isVisible) =>
        Animate(isVisible ? VisiblePosition : HiddenPosition, instant: false, isVisible ? AnimationInDelay : AnimationOutDelay);

    public void Animate(float target, bool instant, float delay)
    {
        m_tweenHandle.Kill();
        RectTransform rect = SceneObject.RectTransform;
        Vector2 place = rect.AnchoredPosition.WithElement((int)Axis, target);
        m_tweenHandle = rect.JTAnchoredPos(place, instant ? 0f : AnimationDuration, AnimationEaseType).SetDelay(delay);
    }

    protected override void OnEnabled() => Animate(VisiblePosition, instant: true, AnimationInDelay);

    protected override void OnDestroyed() => m_tweenHandle.Kill();
}
