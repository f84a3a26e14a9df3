using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Social.Ranking;

[ExecutionOrder(10)]
public sealed partial class LeaderboardView
{
    private const float VelocityThreshold = 400f;
    private const float MinVelocityOnFrictionThreshold = 50f;
    private const float AntiFrictionMultiplier = 20f;
    private const float ArrowRestSeconds = 1.5f;
    private const float ArrowFadeRate = 10f;
    private const float ArrowAtEdge = 80f;
    private const float ArrowBesideOwnRow = 260f;
    private const float JumpToSelfSeconds = 0.5f;

    private Button m_arrowUp = null!;
    private Button m_arrowDown = null!;
    private CanvasGroup m_arrows = null!;
    private float m_arrowHideTimer;

    public float ArrowAlphaMax { get; set; } = 0.85f;

    /// <summary>Seconds for a jump across the whole list.</summary>
    public float FullHeightAnimDuration { get; set; } = 0.5f;

    public JTEase AnimType { get; set; } = JTEase.Linear;

    /// <summary>With it a jump runs into the end of the list, which springs back.</summary>
    public float AnimOvershootSpeed { get; set; } = 5000f;

    /// <summary>Shows the arrow in whose direction the list moves, clear of the player's row.</summary>
    public void UpdateArrows()
    {
        bool isBetweenEnds = m_grid.NormalizedPosition is >= 0.001f and <= 0.999f;
        ShowArrows(up: isBetweenEnds && Scroll.Speed < 0f, down: isBetweenEnds && Scroll.Speed > 0f);
        if (m_selfIndex < 0)
            return;
        float offset = m_grid.GetOffsetToShow(m_selfIndex);
        Place(m_arrowUp, offset < -0.00001f ? -ArrowBesideOwnRow : -ArrowAtEdge);
        Place(m_arrowDown, offset > 0.00001f ? ArrowBesideOwnRow : ArrowAtEdge);

        static void Place(Button arrow, float y)
        {
            RectTransform rect = arrow.SceneObject.RectTransform;
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = y };
        }
    }

    /// <param name="position">From 0 for the first row to 1 for the last.</param>
    public void AnimateTo(float position)
    {
        if (!HasRows)
            return;
        int count = m_leaderboardViewData.Count;
        (int target, int current) = (RowAt(position), RowAt(1f - m_grid.NormalizedPosition));
        (target > current ? m_arrowDown : m_arrowUp).SceneObject.SetActive(false);
        m_grid.JumpTo(target, FullHeightAnimDuration / count * Math.Abs(target - current), t => JTNativeEaseFunctions.Evaluate(AnimType, t), onDone: () =>
        {
            UpdateArrows();
            if (target == 0 || target == count - 1)
                Scroll.Velocity = target > current ? AnimOvershootSpeed : -AnimOvershootSpeed;
        });

        int RowAt(float share) => (int)MathF.Round(share * (count - 1), MidpointRounding.AwayFromZero);
    }

    /// <summary>Brings the player's row to the middle.</summary>
    public void JumpToSelf()
    {
        if (m_selfIndex >= 0)
            m_grid.JumpTo(m_selfIndex, JumpToSelfSeconds, InOutCircular, 0.5f - (0.5f * LeaderboardEntryView.Height / Scroll.Viewport.Size.Y));
    }

    private static float InOutCircular(float t) => t <= 0.5f ? (1f - MathF.Sqrt(1f - (4f * t * t))) / 2f : 1f - InOutCircular(1f - t);

    private void ShowArrows(bool up, bool down)
    {
        m_arrowUp.SceneObject.SetActive(up);
        m_arrowDown.SceneObject.SetActive(down);
    }

    /// <summary>A slow list stops sooner than the scroll view would let it.</summary>
    private void Damp()
    {
        if (Math.Abs(Scroll.Velocity) >= VelocityThreshold)
            return;
        float velocity = Scroll.Velocity - (Scroll.Velocity / AntiFrictionMultiplier);
        Scroll.Velocity = Math.Abs(velocity) < MinVelocityOnFrictionThreshold ? 0f : velocity;
    }

    private void FadeArrows()
    {
        m_arrowHideTimer = Math.Abs(Scroll.Speed) < 0.001f ? m_arrowHideTimer + TimeUtility.ClampedDeltaTime : 0f;
        float target = m_arrowHideTimer > ArrowRestSeconds ? 0f : ArrowAlphaMax;
        m_arrows.Alpha = float.Lerp(m_arrows.Alpha, target, Math.Clamp(EngineHost.Current.Clock.DeltaTime * ArrowFadeRate, 0f, 1f));
        m_arrows.BlocksPointer = m_arrows.Alpha > 0.1f;
    }
}
