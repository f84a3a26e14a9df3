/*
 * Shows the score as a bar in which each star has a fixed place. Prepare must run first, since it
 * loads the level's thresholds; SetScore then works out a target fill, and OnUpdate eases the
 * shown fill towards it. Prepare and SetScore set Enabled, and OnUpdate clears it once the target
 * is reached.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Flow;

/// <summary>A bar that grows with the score, past three stars.</summary>
public sealed class ScoreView : BoardSceneComponent<ScoreView>
{
    private const float Sharpness = 6f;
    private const float Tolerance = 0.0001f;

    private readonly float[] m_starThresholds = new float[3];
    private float m_targetFill;
    private float m_currentFill;

    public SpriteImage FillImage { get; set; } = null!;

    /// <summary>How full the bar is at its start and at each star.</summary>
    public float[] StarVisualThresholds { get; set; } = [0f, 0.3f, 0.6f, 1f];

    public SpriteImage[] StarImages { get; set; } = [];

    /// <summary>Empties the bar and takes the level's thresholds.</summary>
    [PublicAPI]
    public void Prepare(GameSession session)
    {
        FillImage.FillAmount = m_targetFill = m_currentFill = 0f;
        foreach (SpriteImage star in StarImages)
            star.Enabled = false;
        for (int i = 0; i < m_starThresholds.Length; i++)
            m_starThresholds[i] = session.Level.Properties?.GetValue($"star_{i}", 0f) ?? 0f;
        Enabled = true;
    }

    [PublicAPI]
    public void SetScore(float score)
    {
        int star = 0;
        // Stops at the last star, so that a score past it still has an upper bound.
        while (star < m_starThresholds.Length - 1 && score >= m_starThresholds[star])
            star++;

        float lower = star == 0 ? 0f : m_starThresholds[star - 1];
        float upper = m_starThresholds[star];
        float share = lower == upper ? 0f : Math.Clamp((score - lower) / (upper - lower), 0f, 1f);
        // With thresholds 1000, 2000 and 3000 a score of 1500 gives star 1 and share 0.5, so the
        // fill lies halfway from 0.3 to 0.6, at 0.45. The array needs four entries, one more than
        // there are thresholds.
        m_targetFill = float.Lerp(StarVisualThresholds[star], StarVisualThresholds[star + 1], share);
        Enabled = true;
    }

    [PublicAPI]
    public void EnableStar(int index) => StarImages[index].Enabled = true;

    [PublicAPI]
    public Vector3 GetStarPosition(int index) => StarImages[index].Transform.Position;

    /// <summary>The middle of the fill's leading edge, in the world.</summary>
    [PublicAPI]
    public Vector3 GetCurrentFillPosition()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        FillImage.SceneObject.RectTransform.GetWorldCorners(corners);
        return Vector3.Lerp(corners[0], corners[2], new Vector3(Math.Clamp(FillImage.FillAmount, 0f, 1f), 0.5f, 0.5f));
    }

    protected override void OnUpdate()
    {
        // At 60 frames a second this closes a tenth of the gap per frame. The cap keeps a frame
        // longer than a sixth of a second from overshooting.
        m_currentFill = float.Lerp(m_currentFill, m_targetFill, Math.Min(EngineHost.Current.Clock.DeltaTime * Sharpness, 1f));
        FillImage.FillAmount = m_currentFill;
        // The gap shrinks by a share of itself and might never reach zero, hence the tolerance.
        Enabled = Math.Abs(m_targetFill - m_currentFill) >= Tolerance;
    }
}
