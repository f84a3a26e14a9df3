using System.Globalization;
using JetBrains.Annotations;
using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Plays vibration presets on whatever the device has for it. Main thread only.</summary>
public static class NorbelVibration
{
    public const int TICK_INTERVAL = 65;
    public const int MID_INTERVAL = 110;
    public const int LONG_INTERVAL = 250;

    public enum RepeatMode
    {
        None = 0,
        FixedCount = 1,
        IntervalCurve = 2,
    }

    /// <summary>Whether the device can vibrate at all, whatever the player has chosen.</summary>
    public static bool HasVibrator
    {
        get
        {
            Initialize();
            return IsIOS() ? NorbelIOSVibration.HasVibrator : NorbelAndroidVibration.HasVibrator;
        }
    }

    /// <summary>The build says it; tests say otherwise.</summary>
    internal static bool RunsOnIOS { get; set; } = ApplicationUtility.IsIOS;

    private static TimedScheduler Scheduler => DI.Resolve<TimedScheduler>();

    public static bool IsAndroid() => !RunsOnIOS;

    public static bool IsIOS() => RunsOnIOS;

    /// <summary>The first use does it as well.</summary>
    public static void Initialize()
    {
        if (IsIOS())
            NorbelIOSVibration.Initialize();
        else
            NorbelAndroidVibration.Initialize();
    }

    public static bool CanVibrate() => IsIOS() ? NorbelIOSVibration.CanVibrate() : NorbelAndroidVibration.CanVibrate();

    /// <summary>Repeats that have begun go on, without being felt.</summary>
    public static void SetEnabled(bool enabled)
    {
        if (IsIOS())
            NorbelIOSVibration.SetEnabled(enabled);
        else
            NorbelAndroidVibration.SetEnabled(enabled);
    }

    /// <summary>Plays the preset as often as it says.</summary>
    public static void Vibrate(VibrationPreset? preset)
    {
        if (preset?.Resolve() is not { } resolved)
            return;
        switch (resolved.RepeatMode)
        {
            case RepeatMode.None:
                VibrateSingle(resolved);
                break;
            case RepeatMode.FixedCount:
                VibrateRepeating(resolved, resolved.FixedCount, resolved.FixedCountIntervalMs);
                break;
            case RepeatMode.IntervalCurve:
                VibrateRepeatingCurve(resolved, resolved.IntervalCurve, resolved.IntervalCurveDefaultDurationMs);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(preset), $"Unknown repeat mode: {resolved.RepeatMode:G}");
        }
    }

    public static void VibrateSingle(VibrationPreset preset)
    {
        if (IsIOS())
            NorbelIOSVibration.Vibrate(preset);
        else
            NorbelAndroidVibration.Vibrate(preset);
    }

    /// <summary>Plays at once, so at least once.</summary>
    public static void VibrateRepeating(VibrationPreset preset, int repeatCount, int intervalMs)
    {
        VibrateSingle(preset);
        if (repeatCount < 2)
            return;
        ContextParams cp = new(preset) { IntValue = repeatCount - 1 };
        cp.SetRawData(intervalMs);
        Scheduler.ScheduleOffset(cp, intervalMs, static (ref data, now) =>
        {
            VibrateSingle((VibrationPreset)data.ContextParameters.Context1!);
            if (--data.ContextParameters.IntValue > 0)
                data.ExecutesAt = now + data.ContextParameters.GetRawData<int>();
        });
    }

    /// <summary>Plays at once, and for the last time at or after the end of the duration.</summary>
    public static void VibrateRepeatingCurve(VibrationPreset preset, Curve intervalCurve, int durationMs)
    {
        ContextParams cp = new(preset, intervalCurve);
        cp.SetRawData((Scheduler.Now, durationMs));
        VibrateSingle(preset);
        Scheduler.ScheduleOffset(cp, (int)MathF.Round(intervalCurve.Evaluate(0f)), static (ref data, now) =>
        {
            (long start, int duration) = data.ContextParameters.GetRawData<(long, int)>();
            float t = (float)(now - start) / duration;
            if (t < 1f && duration > 0)
                data.ExecutesAt = now + (int)MathF.Round(((Curve)data.ContextParameters.Context2!).Evaluate(t));
            VibrateSingle((VibrationPreset)data.ContextParameters.Context1!);
        });
    }

    /// <summary>Plays one vibration that lies between the two.</summary>
    [PublicAPI]
    public static void VibrateInterpolate(VibrationPreset? a, VibrationPreset? b, float t)
    {
        if (a is null || b is null)
            return;
        if (IsIOS())
            NorbelIOSVibration.VibrateInterpolate(a, b, t);
        else
            NorbelAndroidVibration.VibrateInterpolate(a, b, t);
    }

    public static void VibrateDebug() => Vibrate(VibrationPreset.DebugPreset);

    /// <exception cref="FormatException">Something between the separators is no number.</exception>
    public static void ExtractFloatsCsv(string? s, ReadOnlySpan<char> separators, Span<float> values, out int count)
    {
        count = 0;
        ReadOnlySpan<char> text = s;
        foreach (Range run in text.SplitAny(separators))
        {
            if (!text[run].IsEmpty)
                values[count++] = float.Parse(text[run], NumberStyles.Float, CultureInfo.InvariantCulture);
        }
    }

    /// <summary>The numbers of a script, at the start of a buffer that is large enough for any.</summary>
    internal static ArraySegment<float> ReadScript(string script)
    {
        float[] buffer = new float[3 * script.Length];
        ExtractFloatsCsv(script, " ,\t\n\r", buffer, out int count);
        return new ArraySegment<float>(buffer, 0, count);
    }
}
