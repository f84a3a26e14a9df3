/*
 * Plays the doubling of an amount on one text and one badge. PlayAnimation drives it all: it
 * resets, fades in half of the amount, awaits Play2xAnimation for the jump and the full amount,
 * lets both rise or fade out, and resets again. ResetAll is the resting state, transparent and at
 * the start positions, and also runs on creation. The tween handles are fields so that ResetAll
 * can stop fades and the rise of an earlier play.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Shows that an event's points were doubled: half of them appear, a badge "x2" jumps into the text, and it shows all.</summary>
public sealed class X2RewardAnimation : Component
{
    /// <summary>The text pulses when the badge has made so much of its way.</summary>
    private const float ArrivalShare = 0.95f;

    private UiText m_text = null!;
    private UiImage m_2xIcon = null!;
    private ParticleImage? m_textMultiplyVfx;
    /// <summary>
    /// The full amount, which Play2xAnimation shows on impact. PlayAnimation has to set it first.
    /// </summary>
    private int m_currentReward;
    private TweenHandle m_textTweenHandle;
    private TweenHandle m_textFade;
    private TweenHandle m_iconFade;

    public Vector2 TextStartRectPosition { get; set; }

    public Vector2 IconStartRectPosition { get; set; }

    public Material TextDefaultMaterial { get; set; } = UiParts.OnBlue;

    public float FadeInDuration { get; set; } = 0.5f;

    public EaseSelector FadeInEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float FadeInScale { get; set; } = 0.9f;

    public EaseSelector FadeInScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.OutBack);

    public float FadeOutDuration { get; set; } = 0.5f;

    public float FadeOutDelay { get; set; } = 0.5f;

    public EaseSelector FadeOutEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float MoveUpDuration { get; set; } = 0.5f;

    public EaseSelector MoveUpEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    /// <summary>In world units, like the height and the offset of the jump.</summary>
    public float MoveUpDistance { get; set; } = 2f;

    public float JumpDuration { get; set; } = 0.5f;

    public EaseSelector JumpEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float JumpHeight { get; set; } = 2f;

    public float JumpStartDelay { get; set; } = 0.1f;

    public Vector3 MidOffset { get; set; } = new(-0.2f, 0f, 0f);

    public float TextScaleTarget { get; set; } = 1.1f;

    public float TextScaleDuration { get; set; } = 0.1f;

    public EaseSelector TextScaleEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    public float RewardShowDuration { get; set; } = 1f;

    public Color TextMultiplyColor { get; set; } = new(0.18f, 1f, 0.2f);

    public Material TextMultiplyMaterial { get; set; } = UiParts.OnGreen;

    public static X2RewardAnimation Add(Transform parent, Vector2 place = default)
    {
        RectTransform root = parent.AddRect("Doubled", place, Vector2.Zero).OutsideLayout();
        // Lets presses through to whatever lies below the effect.
        root.SceneObject.AddComponent<CanvasGroup>(group => group.BlocksPointer = false);
        return root.SceneObject.AddComponent<X2RewardAnimation>(a =>
        {
            a.m_text = root.AddText("", TextLook.Title);
            a.m_2xIcon = root.AddIcon("rewards/double", 92f);
            a.m_textMultiplyVfx = root.AddParticles("rewards/burst");
            // The text has faded when it stops rising.
            a.IconStartRectPosition = new Vector2(135f, 0f);
            a.MoveUpDistance = 0.8f;
            a.FadeOutDelay = 0f;
        });
    }

    /// <param name="rewardCount">The doubled amount.</param>
    public async Promise PlayAnimation(int rewardCount)
    {
        ResetAll();
        m_currentReward = rewardCount;
        // Whole-number division: 20 shows "+10" first and "+20" later, while 7 starts with "+3".
        SetText(rewardCount / 2);
        m_text.Transform.LocalScale = new Vector3(FadeInScale);
        // Runs beside the fade for the same duration, so awaiting the fade covers both.
        m_text.Transform.JTScale(Vector3.One, FadeInDuration, FadeInScaleEase);
        await Fade(1f, FadeInDuration, FadeInEase, 0f);
        await Play2xAnimation();

        // Not awaited, because the rise runs at the same time. Its handles are stored by Fade.
        _ = Fade(0f, FadeOutDuration, FadeOutEase, FadeOutDelay);
        m_textTweenHandle.Kill();
        m_textTweenHandle = m_text.Transform.JTMoveY(m_text.Transform.Position.Y + MoveUpDistance, MoveUpDuration, MoveUpEase);
        // FadeOutDuration is not part of this wait, and ResetAll stops a fade that still runs.
        // With the values from Add, the fade and the rise both take 0.5 s from now and the wait is
        // max(0, 0.5) = 0.5 s. Whoever lengthens the fade has to lengthen the rise too.
        await Promise.Wait(Math.Max(FadeOutDelay, MoveUpDuration));
        ResetAll();
    }

    public async Promise Play2xAnimation()
    {
        await Promise.Wait(JumpStartDelay);
        Transform badge = m_2xIcon.Transform;
        // The top of the jump, in world units. With the badge at (1, 0, 0), the text at the origin
        // and the default values, it is (0.5, 0, 0) + (-0.2, 0, 0) + (0, 2, 0) = (0.3, 2, 0).
        Vector3 middle = ((badge.Position + m_text.Transform.Position) / 2f) + MidOffset + (Vector3.UnitY * JumpHeight);
        Transform space = badge.Parent!;
        // The tween moves the badge in its parent's space, so the world points are converted. The
        // jump thus follows the parent if that moves meanwhile.
        TweenPathData path = FlightPath.Through([badge.LocalPosition, space.ToLocalPoint(middle), space.ToLocalPoint(m_text.Transform.Position)]);
        // Scheduled before the jump is awaited, so that it overlaps the landing: with a jump of
        // 0.5 s it starts after 0.475 s.
        m_text.Transform.JTScale(new Vector3(TextScaleTarget), TextScaleDuration, TextScaleEase)
            .SetLoops(TweenLoopType.Yoyo, 1).SetDelay(JumpDuration * ArrivalShare);
        await badge.JTLocalPath(path, JumpDuration, JumpEase);

        // The badge vanishes in the text at the moment the number changes. ResetAll enables it
        // again for the next play.
        m_2xIcon.Enabled = false;
        m_textMultiplyVfx?.Play();
        Kit.Play("rewards/multiply");
        SetText(m_currentReward);
        (m_text.Material, m_text.Color) = (TextMultiplyMaterial, TextMultiplyColor);
        await Promise.Wait(RewardShowDuration);
    }

    public void SetText(int rewardCount) => m_text.Text = $"+{rewardCount}";

    public void ResetAll()
    {
        // The tweens have to stop before the values are set, or a running one would overwrite
        // them.
        m_textTweenHandle.Kill();
        m_textFade.Kill();
        m_iconFade.Kill();
        (m_text.RectTransform.AnchoredPosition, m_2xIcon.RectTransform.AnchoredPosition) = (TextStartRectPosition, IconStartRectPosition);
        // White also takes back the colour of the doubled amount. Only alpha is zero, so a fade
        // needs to change nothing else.
        m_text.Color = m_2xIcon.Color = Color.White.WithAlpha(0f);
        m_text.Material = TextDefaultMaterial;
        m_2xIcon.Enabled = true;
        m_textMultiplyVfx?.Stop();
    }

    protected override void OnCreated() => ResetAll();

    private TweenHandle Fade(float alpha, float duration, JTEase ease, float delay)
    {
        m_textFade = m_text.JTAlpha(alpha, duration, ease).SetDelay(delay);
        // Text and badge share duration and delay, so the one returned handle is enough to await
        // both.
        return m_iconFade = m_2xIcon.JTAlpha(alpha, duration, ease).SetDelay(delay);
    }
}
