using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>The course of a vibration.</summary>
[Designer]
public sealed class HapticTimeline
{
    /// <summary>Factor on all times and durations.</summary>
    public float TimeScale { get; set; } = 1f;

    public List<HapticEvent> Events { get; set; } = [];

    public bool UseCurve { get; set; }

    /// <summary>Factor on the intensity over the seconds of the timeline.</summary>
    public Curve IntensityCurve { get; set; } = Curve.Constant(1f);

    /// <summary>Added to the sharpness over the seconds of the timeline.</summary>
    public Curve SharpnessCurve { get; set; } = Curve.Constant(0f);
}
