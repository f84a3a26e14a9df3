/*
 * Turns presets, scripts and plain shots into calls on the bound IVibrator. A preset passes
 * CanVibrate, is resolved, and then goes one of two ways: a single shot through the frame check to
 * VibrateDirect, or a script, as timings and amplitudes, to HapticPlayer. Initialize has to come
 * before the state is read, so the methods that depend on it call it themselves.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Drives the <see cref="IVibrator"/>. A device without one, or without amplitude control, stays still.</summary>
public static class NorbelAndroidVibration
{
    public const int COOLDOWN_FRAME_COUNT = 1;

    private const int MaxAmplitude = 255;

    /// <summary>
    /// Volatile because VibrateDirect may read it on another thread than the one that ran
    /// Initialize.
    /// </summary>
    private static volatile IVibrator? s_vibrator;
    private static bool s_isInitialized;
    private static bool s_isEnabled;
    private static int s_lastVibrationFrame;

    public static bool HasVibrator { get; private set; }

    public static bool HasAmplitudeControl { get; private set; }

    /// <summary>The first use does it as well.</summary>
    public static void Initialize()
    {
        if (s_isInitialized)
            return;
        // Set before the vibrator is looked up, so a missing or failing one isn't tried again
        // until the dispose callback clears the flag.
        s_isInitialized = true;
        s_isEnabled = true;
        s_lastVibrationFrame = -1;
        HasVibrator = false;
        HasAmplitudeControl = false;
        StaticLifetimeUtility.RegisterDisposeCallback(static () => (s_isInitialized, s_vibrator) = (false, null));
        if (!DI.TryResolve<IVibrator>(out IVibrator? vibrator))
            return;
        try
        {
            vibrator.Initialize();
            (HasVibrator, HasAmplitudeControl) = (vibrator.HasVibrator(), vibrator.HasAmplitudeControl());
            // Assigned last: if any of the calls above throws, the field stays null and both
            // properties stay false, so CanVibrate refuses.
            s_vibrator = vibrator;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    public static void SetEnabled(bool enabled)
    {
        // Has to come first, since the first Initialize sets s_isEnabled to true and would
        // otherwise overwrite the choice later.
        Initialize();
        s_isEnabled = enabled;
    }

    public static bool CanVibrate()
    {
        Initialize();
        return s_isEnabled && HasVibrator && HasAmplitudeControl;
    }

    /// <summary>Allows one shot in two frames.</summary>
    public static bool CheckAndIncrementFrameCount()
    {
        int frame = EngineHost.Current.Clock.FrameCount;
        // After a shot in frame 10, frame 10 and frame 11 (10 + 1 >= 11) are refused and frame 12
        // passes. A refused shot doesn't move the mark, so steady requests can't block themselves
        // for ever.
        if (s_lastVibrationFrame + COOLDOWN_FRAME_COUNT >= frame)
            return false;
        s_lastVibrationFrame = frame;
        return true;
    }

    /// <summary>A shot that comes too soon after the last is dropped.</summary>
    public static void Vibrate(int milliseconds, int amplitude)
    {
        // The order matters: a shot refused by CanVibrate must not use up the frame.
        if (CanVibrate() && CheckAndIncrementFrameCount())
            VibrateDirect(milliseconds, amplitude);
    }

    /// <summary>Checks nothing. Callable from any thread.</summary>
    public static void VibrateDirect(int milliseconds, int amplitude) => s_vibrator?.VibrateTransient(milliseconds, amplitude);

    public static void Vibrate(VibrationPreset preset)
    {
        if (!CanVibrate())
            return;
        preset = preset.Resolve();
        if (string.IsNullOrWhiteSpace(preset.AndroidPost26Script))
            Vibrate(preset.AndroidPost26Duration, preset.AndroidPost26Amplitude);
        else
            VibratePost26Script(preset.AndroidPost26Script);
    }

    public static void VibrateInterpolate(VibrationPreset a, VibrationPreset b, float t)
    {
        if (!CanVibrate())
            return;
        (a, b) = (a.Resolve(), b.Resolve());
        Vibrate(Lerp(a.AndroidPost26Duration, b.AndroidPost26Duration, t), Lerp(a.AndroidPost26Amplitude, b.AndroidPost26Amplitude, t));
    }

    /// <summary>
    /// Shares the clamping of t with the iOS side. MathF.Round takes halves to the even number: 20
    /// and 41 at 0.5 give 30.5, hence 30.
    /// </summary>
    public static int Lerp(int a, int b, float t) => (int)MathF.Round(NorbelIOSVibration.Lerp(a, b, t));

    /// <inheritdoc cref="VibrationPreset.AndroidPost26Script"/>
    public static void VibratePost26Script(string script)
    {
        // The numbers are pairs of a duration and a strength from 0 to 1. "50 0.5" becomes timing
        // 50 and amplitude 128, from 127.5. Strengths outside the range are clamped, and an odd
        // count is logged and plays nothing.
        ArraySegment<float> values = NorbelVibration.ReadScript(script);
        if (values.Count % 2 != 0)
        {
            EngineLog.Error($"Invalid APost26 script format ({values.Array!.Length}): {script}");
            return;
        }

        float[][] steps = [.. values.Chunk(2)];
        HapticPlayer.PlayWaveform(
            [.. steps.Select(step => (long)step[0])], [.. steps.Select(step => Math.Clamp((int)MathF.Round(step[1] * MaxAmplitude), 0, MaxAmplitude))]);
    }

    /// <summary>Hands the whole waveform to the device.</summary>
    [PublicAPI]
    public static void VibrateWaveform(long[] timings, int[] amplitudes)
    {
        // Unlike VibrateDirect, this makes sure that the vibrator has been looked up. Without one
        // the call does nothing.
        Initialize();
        s_vibrator?.VibrateWaveform(timings, amplitudes, repeat: -1);
    }

    public static void Click() => Vibrate(20, 90);
}
