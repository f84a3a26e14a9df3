using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Shows the progress as the size of a rect, so that a sliced fill keeps its round ends.</summary>
public sealed class SizeDeltaProgressBar : ProgressBarBase
{
    public RectTransform FillRectTransform { get; set; } = null!;

    public Vector2 MinSizeDelta { get; set; }

    public Vector2 MaxSizeDelta { get; set; } = new(100f);

    public bool HideOnZeroProgress { get; set; } = true;

    /// <summary>Whether the next change ends with the completion step.</summary>
    public bool ListenToProgressCompleted { get; set; } = true;

    public Vector2 GetSizeDelta(float progress) => Vector2.Lerp(MinSizeDelta, MaxSizeDelta, Math.Clamp(progress, 0f, 1f));

    /// <summary>Leaves out the completion step, and is done when the fill has arrived. The maximum must be set.</summary>
    public async Promise SetProgressNoCallback(int current, bool animated, float delay = 0f)
    {
        ListenToProgressCompleted = false;
        SetProgress((float)current / MaxProgress, current, animated, delay);
        if (ProgressHandle.IsValid)
            await ProgressHandle;
        ListenToProgressCompleted = true;
    }

    protected override void OnProgressCompleted(int current)
    {
        base.OnProgressCompleted(current);
        if (HideOnZeroProgress)
            FillRectTransform.SceneObject.SetActive(Progress > 0f);
    }

    protected override void OnSetProgress(float oldProgress, float newProgress, int current, bool animated, float delay)
    {
        FillRectTransform.SceneObject.SetActive(true);
        if (!animated)
        {
            FillRectTransform.SizeDelta = GetSizeDelta(newProgress);
            SetProgressText(current);
            if (ListenToProgressCompleted)
                OnProgressCompleted(current);
            return;
        }

        ProgressHandle = FillRectTransform.JTSizeDelta(GetSizeDelta(newProgress), ProgressDuration, ProgressEase).SetDelay(delay);
        AnimateText(oldProgress, current);
        if (ListenToProgressCompleted)
            ProgressHandle.OnCompleted(this, current, static (bar, current) => bar.OnProgressCompleted(current));
        ListenToProgressCompleted = true;
    }
}
