using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>One touch of a haptic timeline.</summary>
public sealed class HapticEvent
{
    /// <summary>Seconds from the start of the timeline.</summary>
    [Designer(Min = 0)]
    public float Time { get; set; }

    [Designer]
    public HapticEventType Type { get; set; } = HapticEventType.Transient;

    [Designer(Min = 0, Max = 1)]
    public float Intensity { get; set; } = 0.9f;

    [Designer(Min = 0, Max = 1)]
    public float Sharpness { get; set; } = 0.9f;

    /// <summary>Seconds; of continuous events only.</summary>
    [Designer(Min = 0)]
    public float Duration { get; set; } = 0.1f;

    [Designer]
    public HapticTimelineAsset? SubHapticAsset { get; set; }

    public bool IsTransient => Type == HapticEventType.Transient;

    public bool IsContinuous => Type == HapticEventType.Continuous;

    public bool IsSubTimeline => Type == HapticEventType.SubTimeline;
}
