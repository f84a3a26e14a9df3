using System.Collections;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

/// <summary>Plays a stretch of points on the bar of the pass screen.</summary>
public abstract class CityPassProgressAnimator : Component
{
    private readonly List<TweenHandle> m_activeTweens = [];

    private int m_inGameProgress;

    /// <summary>How many points the running animation has shown.</summary>
    public int UsedProgress { get; private set; }

    protected CityPassProgressBar ProgressBar { get; set; } = null!;

    /// <summary>How far the running animation has come.</summary>
    protected int UIProgress { get; private set; }

    protected int ProgressDifference => m_inGameProgress - UIProgress;

    public Routine Play(int uiProgress, int inGameProgress)
    {
        (UIProgress, m_inGameProgress) = (uiProgress, inGameProgress);
        return StartRoutine(PlayProgressAnimationRoutine(), nameof(PlayProgressAnimationRoutine));
    }

    public virtual void Stop()
    {
        StopRoutine(nameof(PlayProgressAnimationRoutine));
        m_activeTweens.ForEach(static tween => tween.Kill());
        m_activeTweens.Clear();
        UsedProgress = UIProgress = m_inGameProgress = 0;
    }

    /// <summary>Shows the saved progress at rest.</summary>
    public abstract void SetCurrentProgress();

    protected abstract IEnumerator PlayProgressAnimationRoutine();

    protected override void OnDisabled() => Stop();

    /// <summary>Has the tween end with the animation.</summary>
    protected TweenHandle Track(TweenHandle tween)
    {
        m_activeTweens.Add(tween);
        return tween;
    }

    /// <summary>Fills one stretch after the other. The first gets a longer pause; nobody waits for a last one that finishes no step.</summary>
    /// <param name="finish">Runs for each step that has become full.</param>
    protected IEnumerator Climb(List<LadderSegment> plan, Action<LadderSegment> finish)
    {
        foreach ((int index, LadderSegment segment) in plan.Index())
        {
            Fill(segment);
            if (index == 0)
            {
                yield return new WaitSeconds(ProgressBar.ProgressAnimationDuration);
                yield return null;
            }
            else if (segment.IsFinished)
            {
                yield return new WaitSeconds(ProgressBar.ProgressBarFillDuration);
            }

            if (segment.IsFinished)
                finish(segment);
        }
    }

    private void Fill(LadderSegment segment)
    {
        UIProgress += segment.Points;
        UsedProgress += segment.Points;
        int known = ProgressBar.ActiveTweens.Count;
        ProgressBar.SetProgress(segment.From, segment.To, segment.Required, isInstant: false);
        m_activeTweens.AddRange(ProgressBar.ActiveTweens.Skip(known));
    }
}
