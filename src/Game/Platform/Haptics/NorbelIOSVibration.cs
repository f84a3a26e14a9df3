/*
 * Plays a preset either as one tap or as a script of timed taps through UnityCoreHapticsProxy.
 * Presets pass CanVibrate, which holds the player's choice, and then CheckSupport, which holds
 * what the device can do and logs a warning if it can't. Scripts are parsed and checked at once,
 * then played over several frames by PlayAsync.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Plays presets as taps of the Apple haptics engine.</summary>
public static class NorbelIOSVibration
{
    private static bool s_isInitialized;
    private static bool s_isEnabled;

    public static bool HasVibrator { get; private set; }

    public static bool HasHapticsSupport { get; private set; }

    /// <summary>The first use does it as well.</summary>
    public static void Initialize()
    {
        if (s_isInitialized)
            return;
        s_isInitialized = s_isEnabled = HasVibrator = true;
        // Kept apart from HasVibrator, which is simply set to true: CanVibrate can be true on a
        // device where CheckSupport then stops the preset.
        HasHapticsSupport = UnityCoreHapticsProxy.SupportsCoreHaptics();
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_isInitialized = false);
    }

    public static void SetEnabled(bool enabled)
    {
        // The first Initialize switches vibration on, so it must run before the choice is stored.
        Initialize();
        s_isEnabled = enabled;
    }

    public static bool CanVibrate()
    {
        Initialize();
        return s_isEnabled && HasVibrator;
    }

    /// <summary>Checks nothing.</summary>
    public static void Vibrate(float intensity, float sharpness) => UnityCoreHapticsProxy.PlayTransientHaptics(intensity, sharpness);

    public static void Vibrate(VibrationPreset preset)
    {
        if (!CanVibrate())
        {
            EngineLog.Info($"Can't vibrate. ({s_isInitialized}, {s_isEnabled}, {HasVibrator}, {HasHapticsSupport})");
            return;
        }

        preset = preset.Resolve();
        if (!CheckSupport())
            return;
        if (string.IsNullOrWhiteSpace(preset.IOSScript))
            Vibrate(preset.IOSIntensity, preset.IOSSharpness);
        else
            VibrateIOSScript(preset.IOSScript);
    }

    public static void VibrateInterpolate(VibrationPreset a, VibrationPreset b, float t)
    {
        if (!CanVibrate())
            return;
        (a, b) = (a.Resolve(), b.Resolve());
        if (CheckSupport())
            Vibrate(Lerp(a.IOSIntensity, b.IOSIntensity, t), Lerp(a.IOSSharpness, b.IOSSharpness, t));
    }

    /// <summary>
    /// A t outside 0 to 1 gives the nearer end, never a value beyond it. 0.2 and 0.8 at 0.25 give
    /// 0.35. The Android side rounds this same result.
    /// </summary>
    public static float Lerp(float a, float b, float t) => a + ((b - a) * Math.Clamp(t, 0f, 1f));

    /// <inheritdoc cref="VibrationPreset.IOSScript"/>
    /// <exception cref="FormatException">The script isn't made of triples of numbers.</exception>
    public static void VibrateIOSScript(string script)
    {
        ArraySegment<float> values = NorbelVibration.ReadScript(script);
        // Thrown before PlayAsync starts, so the caller gets the exception and no part of a
        // malformed script is played.
        if (values.Count % 3 != 0)
            throw new FormatException($"Invalid iOS script format: {script}");
        PlayAsync(values).Forget();
    }

    private static bool CheckSupport()
    {
        if (!HasHapticsSupport)
            EngineLog.Warning("No haptics support.");
        return HasHapticsSupport;
    }

    private static async Promise PlayAsync(ArraySegment<float> values)
    {
        // Both times are in seconds since the start, with the current frame's delta already
        // counted.
        float now = TimeUtility.ClampedDeltaTime;
        float due = 0f;
        for (int i = 0; i < values.Count; i += 3)
        {
            // Each triple is a wait in milliseconds, an intensity and a sharpness. Waits add up in
            // due, so a late frame doesn't delay all later taps. With waits of 100 and 100 and
            // frames of 0.03 s, the first tap comes at 0.12 and the second at 0.21, not 0.24. A
            // wait of 0 plays in the same frame as the tap before it.
            for (due += values[i] / 1000f; now < due; now += TimeUtility.ClampedDeltaTime)
                await Promise.Yield();
            Vibrate(Math.Clamp(values[i + 1], 0f, 1f), Math.Clamp(values[i + 2], 0f, 1f));
        }
    }
}
