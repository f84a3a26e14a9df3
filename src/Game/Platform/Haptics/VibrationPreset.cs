using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Platform;

/// <summary>How a vibration feels on each kind of device, and whether it repeats.</summary>
public sealed class VibrationPreset : DataAsset
{
    private const int MostLinks = 9;

    public static VibrationPreset DebugPreset => field ??= new VibrationPreset
    {
        Name = "Debug",
        AndroidPre26Duration = 32,
        AndroidPost26Duration = 10,
        AndroidPost26Amplitude = 70,
        IOSIntensity = 0.5f,
        IOSSharpness = 0.85f,
    };

    /// <summary>Plays in this one's place.</summary>
    [Designer]
    public VibrationPreset? CopyFrom { get; set; }

    /// <summary>Milliseconds, for devices without amplitude control. Those stay still.</summary>
    [Designer]
    public int AndroidPre26Duration { get; set; } = 35;

    [Designer]
    public string AndroidPre26Script { get; set; } = "";

    /// <summary>Milliseconds.</summary>
    [Designer(Min = 0, Max = HapticPlayer.LongestStepMs)]
    public int AndroidPost26Duration { get; set; } = 9;

    [Designer(Min = 1, Max = 255)]
    public int AndroidPost26Amplitude { get; set; } = 220;

    /// <summary>Pairs of milliseconds and a strength from 0 to 1, in place of the one shot.</summary>
    [Designer]
    public string AndroidPost26Script { get; set; } = "";

    [Designer(Min = 0, Max = 1)]
    public float IOSIntensity { get; set; } = 0.35f;

    [Designer(Min = 0, Max = 1)]
    public float IOSSharpness { get; set; } = 0.75f;

    /// <summary>Triples of a delay in milliseconds, an intensity and a sharpness, in place of the one tap.</summary>
    [Designer]
    public string IOSScript { get; set; } = "";

    [Designer]
    public NorbelVibration.RepeatMode RepeatMode { get; set; }

    [Designer]
    public int FixedCount { get; set; } = 2;

    [Designer]
    public int FixedCountIntervalMs { get; set; } = NorbelVibration.TICK_INTERVAL;

    /// <summary>Milliseconds until the next vibration, over the share of the duration that has passed.</summary>
    [Designer]
    public Curve IntervalCurve { get; set; } = Curve.Linear((0f, NorbelVibration.TICK_INTERVAL), (1f, NorbelVibration.MID_INTERVAL));

    [Designer]
    public int IntervalCurveDefaultDurationMs { get; set; } = NorbelVibration.LONG_INTERVAL;

    /// <summary>The preset that really plays.</summary>
    /// <exception cref="InvalidOperationException">The presets copy from each other without end.</exception>
    public VibrationPreset Resolve(int depth = 0) => depth > MostLinks
        ? throw new InvalidOperationException($"Cyclic dependency in vibration preset {Name}")
        : CopyFrom?.Resolve(depth + 1) ?? this;
}
