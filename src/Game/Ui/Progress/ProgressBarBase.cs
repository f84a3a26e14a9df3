using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Shows a value from 0 to 1, and perhaps a text such as "35/50".</summary>
public abstract class ProgressBarBase : Component
{
    private TweenHandle m_textHandle;

    /// <summary>The last value that was set.</summary>
    public float Progress { get; set; }

    public UiText? ProgressText { get; set; }

    public float ProgressDuration { get; set; } = 0.3f;

    public EaseSelector ProgressEase { get; set; } = EaseSelector.FromBuiltIn(JTEase.Linear);

    /// <summary>Whether the text counts along with an animated fill.</summary>
    public bool UpdateTextOnProgress { get; set; }

    /// <summary>The running animation of the fill.</summary>
    public TweenHandle ProgressHandle { get; protected set; }

    public int MaxProgress { get; private set; }

    public void SetMaxProgress(int max) => MaxProgress = max;

    /// <param name="current">The number for the text.</param>
    public void SetProgress(float progress, int current, bool animated = false, float delay = 0f)
    {
        float oldProgress = Progress;
        Progress = progress;
        KillAnimations();
        OnSetProgress(oldProgress, progress, current, animated, delay);
    }

    /// <summary>Sets maximum and progress in one.</summary>
    public void Show(int current, int max, bool animated = false)
    {
        SetMaxProgress(max);
        SetProgress(max > 0 ? (float)current / max : 0f, current, animated);
    }

    public void SetProgressText(int current) => ProgressText?.Text = $"{current}/{MaxProgress}";

    protected override void OnDestroyed() => KillAnimations();

    protected virtual void OnProgressCompleted(int current) => SetProgressText(current);

    protected virtual void AnimateText(float oldProgress, int end)
    {
        if (ProgressText is null || !UpdateTextOnProgress)
            return;
        m_textHandle.Kill();
        m_textHandle = JobTweenExt.JTInteger((int)(Math.Clamp(oldProgress, 0f, 1f) * MaxProgress), end, ProgressDuration, ProgressEase, SetProgressText)
            .OnCompleted(this, end, static (bar, end) => bar.SetProgressText(end));
    }

    protected abstract void OnSetProgress(float oldProgress, float newProgress, int current, bool animated, float delay);

    /// <summary>A count that went on would write over the new number.</summary>
    private void KillAnimations()
    {
        ProgressHandle.Kill();
        m_textHandle.Kill();
    }
}
