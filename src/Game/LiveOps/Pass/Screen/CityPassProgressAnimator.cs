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

    protected int UIProgress { get; private set; }

    protected int ProgressDifference => m_inGameProgress - UIProgress;

    public Routine Play(int uiProgress, int inGameProgress)
    {
        (UIProgress, m_inGameProgress) = (uiProgress, inGameProgress);
        return StartRoutine(PlayProgressAnimationRoutine());
    }

    public void Stop()
    {
        StopAllRoutines();
        m_activeTweens.ForEach(static tween => tween.Kill());
        m_activeTweens.Clear();
        UsedProgress = UIProgress = m_inGameProgress = 0;
    }

    /// <summary>Shows the saved progress at rest.</summary>
    public abstract void SetCurrentProgress();

    protected abstract IEnumerator PlayProgressAnimationRoutine();

    protected override void OnDisabled() => Stop();

    protected void Track(TweenHandle tween) => m_activeTweens.Add(tween);

    /// <summary>Runs the bar as far as the points or the current step go.</summary>
    /// <returns>Whether that completes the step.</returns>
    protected bool FillStep()
    {
        int required = CityPassButton.GetRequiredProgressNoAnim(UIProgress, CityPassManager.Instance, out int start);
        int from = UIProgress - start;
        int points = Math.Min(ProgressDifference, required - from);
        UIProgress += points;
        UsedProgress += points;
        ProgressBar.SetProgress(from, from + points, required, isInstant: points == 0);
        return from + points == required;
    }
}
