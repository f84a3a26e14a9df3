/*
 * Plays a multiplier's badge in steps: it pops in at Start, waits, and then shrinks while it flies
 * along a curve to the target. PlayScaleAnimation does only the first step and leaves the badge
 * visible.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Pops up, lets itself be read, and then flies.</summary>
public sealed class LevelDifficultyMultiplierAnimation : MultiplierViewAnimationBase
{
    private TweenHandle m_scaleTweenHandle;

    public float ScaleAndMoveStartDelay { get; set; } = 0.3f;

    public override async Promise PlayAnimationAsync(Action? onMoveStart)
    {
        ShowAtStart();
        await ScaleIn(1f);
        await Promise.Wait(ScaleAndMoveStartDelay);
        // Not awaited, so that the badge shrinks during the flight.
        ScaleOut();
        await Fly(onMoveStart);
    }

    /// <summary>Only pops up, and stays.</summary>
    [PublicAPI]
    public void PlayScaleAnimation()
    {
        ResetVisuals();
        // Stops an earlier pop, which would otherwise go on scaling the same badge.
        m_scaleTweenHandle.Kill();
        ShowAtStart();
        m_scaleTweenHandle = ScaleIn(1f);
    }

    public override TweenPathData GetPath() => FlightPath.Through(GetControlPoints(Start), SampleSize);

    /// <summary>
    /// By default 0.3 + 0.3 + 0.4 = 1 second. ScaleOutDuration is left out because it overlaps the
    /// flight.
    /// </summary>
    public override float GetDuration() => ScaleInDuration + ScaleAndMoveStartDelay + MoveDuration;
}
