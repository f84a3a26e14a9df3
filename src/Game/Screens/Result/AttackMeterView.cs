/*
 * Shows the attack progress on the result screen. Add builds the bar, Prepare parks it below the
 * view, PlayAttackProgressAnimation slides it in and plays the step just won, and
 * HideAttackProgressBar takes it out again. The progress isn't stored here but requested through
 * an event each time. ShowFull is the single place that resets the full look, and it also stops
 * the endless pulse that a full bar plays.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>The bar on the result screen that won levels fill until the player may attack.</summary>
public sealed class AttackMeterView : Component
{
    private const float FullTextPopSeconds = 0.2f;
    private const float FillHeight = 50f;

    /// <summary>
    /// Outline and underlay are set and animated together, so they keep the same color.
    /// </summary>
    private static readonly int[] s_outlineProperties = [ShaderProperty.Id("_OutlineColor"), ShaderProperty.Id("_UnderlayColor")];

    /// <summary>
    /// The tweens of the running pulse. They loop without end, so ShowFull needs the handles to
    /// stop them.
    /// </summary>
    private readonly List<TweenHandle> m_pulse = [];

    [Designer]
    private float m_hiddenAttackProgressY = -1500f;

    [Designer]
    private float m_progressParentAnimationDuration = 0.5f;

    [Designer]
    private JTEase m_progressParentAnimationEase = JTEase.OutQuad;

    [Designer]
    private float m_progressStartDelay = 0.125f;

    /// <summary>
    /// The width of one step. Three steps make 558, which is the track's 570 less an inset of 6 on
    /// both sides; FillSize itself sets no upper limit.
    /// </summary>
    [Designer]
    private float m_attackProgressStepWidth = 186f;

    [Designer]
    private float m_attackProgressStepFillDuration = 0.35f;

    [Designer]
    private JTEase m_attackProgressStepFillEase = JTEase.OutQuad;

    [Designer]
    private float m_attackProgressStateTextScaleDuration = 0.25f;

    [Designer]
    private JTEase m_attackProgressStateTextScaleEase = JTEase.OutBack;

    [Designer]
    private Color m_fullTextColor = Color.FromHex("#fff3a0");

    [Designer]
    private Color m_defaultOutlineColor = Color.FromHex("#8a4a1c");

    [Designer]
    private Color m_breatheOutlineColor = Color.FromHex("#d81e3c");

    [Designer]
    private float m_scaleUpColorChangeDuration = 0.2f;

    [Designer]
    private JTEase m_scaleUpColorChangeEase = JTEase.InQuad;

    [Designer]
    private float m_fullTextScaleUpTarget = 1.1f;

    [Designer]
    private float m_fullTextScaleUpDuration = 0.2f;

    [Designer]
    private JTEase m_fullTextScaleUpEase = JTEase.OutBack;

    private float m_visibleAttackProgressY;
    private RectTransform m_fill = null!;
    private UiText m_stateText = null!;
    private UiText m_fullText = null!;
    private SceneObject m_fullEffect = null!;

    private RectTransform Bar => SceneObject.RectTransform;

    public static AttackMeterView Add(Transform parent, float visibleY)
    {
        RectTransform bar = parent.AddFrame(new Vector2(750f, 150f));
        UiImage rays = bar.AddRays(340f, new Vector2(-320f, 14f), alpha: 1f);
        bar.AddIcon("ui/attack", 170f, new Vector2(-320f, 14f));
        Transform track = bar.AddImage("ui/bar_body", new Vector2(44f, 4f), new Vector2(570f, 62f)).Transform;
        RectTransform fill = track.AddImage("ui/bar_fill", Vector2.Zero, new Vector2(0f, FillHeight)).RectTransform.Pin(Alignment.Left, 6f);
        // With the pivot on the left edge, a growing width extends the fill to the right only.
        fill.Pivot = new Vector2(0f, 0.5f);
        // Has a material of its own because ShowFull and the pulse write colors into it; in the
        // shared one they would recolor other texts.
        UiText full = track.AddText("Full!", TextLook.Label with { Material = new Material(UiParts.OnCream) });
        UiText state = bar.AddText("", TextLook.Title.On(Hue.Red).Sized(56f), new Vector2(44f, 150f));
        return bar.SceneObject.AddComponent<AttackMeterView>(v =>
        {
            v.m_visibleAttackProgressY = visibleY;
            v.m_fill = fill;
            v.m_fullText = full;
            v.m_stateText = state;
            v.m_fullEffect = rays.SceneObject;
        });
    }

    /// <summary>Lets the bar wait below the view.</summary>
    public void Prepare(bool isEnabled)
    {
        SceneObject.SetActive(isEnabled);
        Bar.AnchoredPosition = new Vector2(0f, m_hiddenAttackProgressY);
        // Scaled to nothing until the unlock message pops up.
        m_stateText.Transform.LocalScale = Vector3.Zero;
    }

    /// <summary>Slides in as it was before the level, and takes the level's step.</summary>
    public async Promise PlayAttackProgressAnimation(bool isFirstAttackMeterFull)
    {
        AttackProgressAnimationRequest progress = new();
        // Passed by reference so that a listener can fill in the progress. The values are read
        // right after, so it must do so before SendEvent returns.
        EventManager.Global.SendEvent(ref progress);
        // Steps back one level to find the old state. With a maximum of 3, a progress of 2 starts
        // at 1 and fills from 186 to 372. A progress of 4 starts at 3, so the bar slides in full
        // and has no step to play; 0 stays at 0.
        int previous = Math.Clamp(progress.ProgressUnclamped - 1, 0, progress.MaxProgress);
        m_fill.SizeDelta = FillSize(previous);
        ShowFull(previous == progress.MaxProgress);
        await Bar.JTAnchoredPosY(m_visibleAttackProgressY, m_progressParentAnimationDuration, m_progressParentAnimationEase);

        bool isFull = progress.ProgressClamped == progress.MaxProgress;
        if (progress.ProgressClamped != previous)
        {
            await Promise.Wait(m_progressStartDelay);
            await m_fill.JTSizeDelta(FillSize(progress.ProgressClamped), m_attackProgressStepFillDuration, m_attackProgressStepFillEase);
            ShowFull(isFull);
            if (!isFull)
                return;
            // ShowFull has just set the scale to one, so it is put back to zero for the pop.
            m_fullText.Transform.LocalScale = Vector3.Zero;
            TweenHandle pop = m_fullText.Transform.JTScale(Vector3.One, FullTextPopSeconds, JTEase.InQuad);
            // The first time the meter fills, the unlock message takes the place of the pulse. The
            // pop isn't awaited here, but at 0.2 seconds it is shorter than the message's default
            // 0.25.
            if (isFirstAttackMeterFull)
            {
                m_stateText.Text = "Attackmeter\nis Unlocked!";
                await m_stateText.Transform.JTScale(Vector3.One, m_attackProgressStateTextScaleDuration, m_attackProgressStateTextScaleEase);
                return;
            }

            // The pulse resets and animates the same scale, so the pop has to finish first.
            await pop;
        }

        if (isFull)
            PlayFullTextFeedbackAnimation();
    }

    public async Promise HideAttackProgressBar()
    {
        // The reversed ease makes the way out mirror the way in.
        JTEase ease = EaseImplementations.GetReverseEase(m_progressParentAnimationEase);
        await Bar.JTAnchoredPosY(m_hiddenAttackProgressY, m_progressParentAnimationDuration, ease);
        // Done once the bar is out of view, so the player doesn't see the look change. It also
        // ends the pulse.
        ShowFull(false);
    }

    private Vector2 FillSize(int steps) => new(m_attackProgressStepWidth * steps, FillHeight);

    /// <summary>
    /// Stopped tweens leave color and scale wherever they were, so both are put back to their
    /// defaults before the text and its rays are shown or hidden.
    /// </summary>
    private void ShowFull(bool isFull)
    {
        foreach (TweenHandle tween in m_pulse)
            tween.Kill();
        m_pulse.Clear();
        m_fullText.Color = Color.White;
        m_fullText.Transform.LocalScale = Vector3.One;
        foreach (int property in s_outlineProperties)
            m_fullText.Material.Set(property, m_defaultOutlineColor);
        m_fullText.SceneObject.SetActive(isFull);
        m_fullEffect.SetActive(isFull);
    }

    private void PlayFullTextFeedbackAnimation()
    {
        // Clears any earlier pulse and starts from the default look, which becomes one end of the
        // swing.
        ShowFull(true);
        m_pulse.Add(m_fullText.JTColor(m_fullTextColor, m_scaleUpColorChangeDuration, m_scaleUpColorChangeEase));
        m_pulse.Add(m_fullText.Transform.JTScale(new Vector3(m_fullTextScaleUpTarget), m_fullTextScaleUpDuration, m_fullTextScaleUpEase));
        foreach (int property in s_outlineProperties)
            m_pulse.Add(m_fullText.Material.JTColor(property, m_breatheOutlineColor, m_scaleUpColorChangeDuration, m_scaleUpColorChangeEase));
        // Yoyo with -1 swings back and forth without end until ShowFull kills the tweens.
        foreach (TweenHandle tween in m_pulse)
            tween.SetLoops(TweenLoopType.Yoyo, -1);
    }
}
