using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;

namespace Tallbrook.Ui;

/// <summary>A button that one hears go down and up. Without a slab to sink, it shrinks.</summary>
public sealed class SoundingButton : Button
{
    private const float PressedScale = 0.93f;

    private int m_waits;
    private bool m_isDown;
    private Material? m_colouredOutline;
    private Vector3 m_restingScale;

    public SoundingButton() => IsAimedAt = true;

    public UiText? Label { get; set; }

    public UiImage? Icon { get; set; }

    /// <summary>The button's own transform unless it is set.</summary>
    public Transform? Shrinking { get; set; }

    /// <summary>For a button of what comes up unasked: a hand that still plays below it needs a moment to stop.</summary>
    public async Promise AnswerSoon()
    {
        const float Seconds = 1f;
        int wait = ++m_waits;
        IsInteractable = false;
        await Promise.Wait(Seconds);

        // It may have gone and come up again meanwhile.
        if (wait == m_waits && this.Exists())
            IsInteractable = true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SceneObject.AddComponent<ButtonFeedback>(f => f.Button = this);
    }

    protected override void Show(ButtonState state)
    {
        base.Show(state);
        ShowLabel(isGrey: state == ButtonState.Disabled && Look is not null);
        bool isDown = state == ButtonState.Pressed;
        if (m_isDown == isDown)
            return;
        m_isDown = isDown;
        Shrinking ??= Transform;
        if (isDown)
            m_restingScale = Shrinking.LocalScale;
        if (Look is null)
            Shrinking.LocalScale = isDown ? m_restingScale * PressedScale : m_restingScale;
        Kit.Play(isDown ? "ui/button_down" : "ui/button_up");
    }

    private void ShowLabel(bool isGrey)
    {
        if (Label is null || isGrey == (Label.Material == UiParts.OnGrey))
            return;
        (Label.Material, m_colouredOutline) = (isGrey ? UiParts.OnGrey : m_colouredOutline!, Label.Material);
    }
}
