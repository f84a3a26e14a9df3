using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>The look of an on/off switch. It reads its variable to begin with, and never writes it.</summary>
public sealed class ToggleSwitch : Component
{
    private TweenHandle m_tweenHandle;

    public float AnimDuration { get; set; } = 0.4f;

    public JTEase AnimEase { get; set; } = JTEase.OutBack;

    public Toggle Toggle { get; set; } = null!;

    public BoolVariable? Variable { get; set; }

    /// <summary>Filled when on.</summary>
    public UiImage MaskImage { get; set; } = null!;

    /// <summary>The knob.</summary>
    public Transform SwitchTransform { get; set; } = null!;

    public SceneObject? OnText { get; set; }

    public SceneObject? OffText { get; set; }

    /// <summary>The knob's local x.</summary>
    public float OffPos { get; set; } = 5f;

    /// <inheritdoc cref="OffPos"/>
    public float OnPos { get; set; } = 126f;

    public void SetIsOnInput(bool isOn) => SetIsOn(isOn, animate: true);

    public void SetIsOn(bool isOn, bool animate = false)
    {
        m_tweenHandle.Kill();
        OnText?.SetActive(isOn);
        OffText?.SetActive(!isOn);
        float target = isOn ? 1f : 0f;
        if (!animate || !IsRunning)
        {
            Show(target);
            return;
        }

        float share = (SwitchTransform.LocalPosition.X - OffPos) / (OnPos - OffPos);
        m_tweenHandle = JobTweenExt.JTFloat(share, target, AnimDuration, AnimEase, (_, value) => Show(value));
    }

    protected override void OnEnabled() => SetIsOn(Variable?.Value ?? Toggle.IsOn);

    protected override void OnStart() => OnEnabled();

    protected override void OnDisabled() => m_tweenHandle.Kill();

    private void Show(float share)
    {
        MaskImage.FillAmount = share;
        SwitchTransform.LocalPosition = SwitchTransform.LocalPosition with { X = float.Lerp(OffPos, OnPos, share) };
    }
}
