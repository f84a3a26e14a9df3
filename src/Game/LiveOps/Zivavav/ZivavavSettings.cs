using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.LiveOps;

/// <summary>Where the collecting events come from, and how their bar behaves.</summary>
[Designer]
public sealed class ZivavavSettings : DataAsset
{
    /// <summary>Takes the shipped definitions even if there are remote ones.</summary>
    public bool UseLocalData { get; set; }

    /// <summary>Of the example that the bar shows when an event is introduced.</summary>
    public int DefaultProgress { get; set; } = 47;

    public int DefaultMaxProgress { get; set; } = 100;

    /// <summary>Of the reward, when its step is finished.</summary>
    public float ScaleDownDuration { get; set; } = 0.15f;

    public JTEase ScaleDownEase { get; set; } = JTEase.InBack;

    /// <summary>Of the next step's reward.</summary>
    public float ScaleUpDuration { get; set; } = 0.15f;

    public JTEase ScaleUpEase { get; set; } = JTEase.OutBack;

    /// <summary>Of the whole bar, when the event ends.</summary>
    public float ProgressBarScaleDownDuration { get; set; } = 0.25f;

    public JTEase ProgressBarScaleDownEase { get; set; } = JTEase.Linear;

    public VibrationPreset? StepCompletedVibration { get; set; }
}
