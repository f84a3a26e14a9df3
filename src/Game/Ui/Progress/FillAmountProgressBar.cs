using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Shows the progress as the visible share of a filled image. Its text is written when an animation ends.</summary>
public sealed class FillAmountProgressBar : ProgressBarBase
{
    public UiImage FillImage { get; set; } = null!;

    protected override void OnSetProgress(float oldProgress, float newProgress, int current, bool animated, float delay)
    {
        if (!animated)
        {
            FillImage.FillAmount = newProgress;
            return;
        }

        ProgressHandle = FillImage.JTFillAmount(newProgress, ProgressDuration, ProgressEase).SetDelay(delay)
            .OnCompleted(this, current, static (bar, current) => bar.OnProgressCompleted(current));
    }
}
