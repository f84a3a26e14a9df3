using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Lets the button on its object swell for a moment when it is clicked.</summary>
public sealed class ButtonScaleFeedback : Component
{
    private Vector3 m_defaultScale;
    private TweenHandle m_tweenHandle;

    public Vector3 Scale { get; set; } = new(1.05f);

    public float Duration { get; set; } = 0.1f;

    public JTEase Ease { get; set; } = JTEase.OutQuad;

    /// <summary>The object's own unless it is set.</summary>
    public Transform Target
    {
        get => field ??= Transform;
        set;
    }

    /// <inheritdoc cref="Target"/>
    public Button Button
    {
        get => field ??= SceneObject.GetComponent<Button>()!;
        set;
    }

    public void OnButtonClick()
    {
        m_tweenHandle.Kill();
        m_tweenHandle = Target.JTScale(Scale, Duration, Ease)
            .OnCompleted(this, static pop => pop.m_tweenHandle = pop.Target.JTScale(pop.m_defaultScale, pop.Duration, pop.Ease));
    }

    protected override void OnCreated() => m_defaultScale = Target.LocalScale;

    protected override void OnEnabled() => Button.Clicked.Add(OnButtonClick);

    protected override void OnDisabled() => Button.Clicked.Remove(OnButtonClick);

    protected override void OnDestroyed() => m_tweenHandle.Kill();
}
