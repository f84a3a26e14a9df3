/*
 * Plays the flourish of a claim: Add makes one hidden icon, and each run dresses it as the claimed
 * tile's reward. PlayAnimation puts it over the tile's picture and grows it there, then lets it
 * rise and fade together.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>A copy of the claimed reward that grows out of its tile, rises and fades.</summary>
public sealed class DailyRewardClaimAnimation : Component
{
    private CanvasGroup m_canvasGroup = null!;
    private UiImage m_iconImage = null!;

    public float ScaleAnimationDuration { get; set; } = 0.35f;

    public JTEase ScaleAnimationEase { get; set; } = JTEase.InOutQuad;

    public float FadeAnimationDuration { get; set; } = 0.35f;

    public JTEase FadeAnimationEase { get; set; } = JTEase.InOutQuad;

    public Vector2 Offset { get; set; } = new(0f, 256f);

    public static DailyRewardClaimAnimation Add(Transform parent)
    {
        UiImage icon = parent.AddIcon("ui/coin", 230f).OutsideLayout();
        // Starts transparent and lets clicks through, because the object stays active between
        // runs.
        CanvasGroup group = icon.SceneObject.AddComponent<CanvasGroup>(g => (g.Alpha, g.BlocksPointer) = (0f, false));
        return icon.SceneObject.AddComponent<DailyRewardClaimAnimation>(a =>
        {
            a.m_iconImage = icon;
            a.m_canvasGroup = group;
        });
    }

    public void PlayAnimation(DailyRewardUIElement element, Action onCompleted)
    {
        RectTransform rect = SceneObject.RectTransform;
        m_iconImage.Sprite = element.Data.Icon;
        m_canvasGroup.Alpha = 1f;
        (rect.LocalScale, rect.Position) = (Vector3.Zero, element.AnimationParent.Position);
        rect.JTScale(Vector3.One, ScaleAnimationDuration, ScaleAnimationEase);
        m_canvasGroup.JTAlpha(0f, FadeAnimationDuration, FadeAnimationEase).SetDelay(ScaleAnimationDuration);
        // The target is reckoned from the current place, so the position must be set first. The
        // rise lasts as long as the growth, 0.35 + 0.35 = 0.7 seconds in all by default, and its
        // end, not the fade's, calls onCompleted.
        rect.JTAnchoredPos(rect.AnchoredPosition + Offset, ScaleAnimationDuration, ScaleAnimationEase).SetDelay(ScaleAnimationDuration)
            .OnCompleted(onCompleted, static callback => callback());
    }
}
