/*
 * Sends haptic timelines, their rendered forms and the tick of a button to the device. A timeline
 * is turned into its kept render, which then goes out as waveforms on Android or as pattern
 * documents on Apple devices. Waveforms are stepped in real time by pool tasks that share one lock
 * around the motor and one token that ends them when the host quits. Patterns are started one
 * after the other from the frame loop.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Plays haptic timelines, each device in its own form. Main thread only.</summary>
public static class HapticPlayer
{
    /// <summary>
    /// Also keeps the casts of a step from long to int within range, once the arrays have been
    /// checked against it.
    /// </summary>
    public const int LongestStepMs = 10_000;

    /// <summary>
    /// Held around each call to the motor, as the tasks of several waveforms may reach it at the
    /// same moment.
    /// </summary>
    private static readonly Lock s_lock = new();
    private static CancellationTokenSource? s_exit;

    public static bool Enabled => NorbelVibration.CanVibrate();

    private static CancellationToken ExitToken
    {
        get
        {
            // True for no source as well as for a cancelled one, so waveforms can play again after
            // a quit within the same process. Only a new source subscribes to Quitting; reading
            // the token again adds no handler.
            if (s_exit is not { IsCancellationRequested: false })
                EngineHost.Current.Quitting += (s_exit = new CancellationTokenSource()).Cancel;
            return s_exit.Token;
        }
    }

    [PublicAPI]
    public static void Initialize() => NorbelVibration.Initialize();

    /// <summary>Does nothing within the asset's cooldown.</summary>
    public static void PlayTimeline(HapticTimelineAsset? timelineAsset)
    {
        if (timelineAsset is not { CanPlay: true })
            return;
        // Marked before playing, so the cooldown counts from the start and holds even if the
        // render then fails.
        timelineAsset.MarkPlayed();
        PlayTimeline(timelineAsset.Timeline);
    }

    /// <summary>
    /// Reading Render may bake the timeline first, and so throw. No cooldown applies on this path.
    /// </summary>
    public static void PlayTimeline(HapticTimeline timeline) => PlayRender(timeline.Render);

    public static void PlayRender(HapticTimelineRender? render)
    {
        // A timeline without events ends here: its render has two empty lists and is therefore
        // invalid.
        if (render is not { IsValid: true })
            EngineLog.Error("HapticPlayer.PlayRender: render is null or invalid");
        else if (NorbelVibration.IsAndroid())
            PlayWaveform(render.Waveforms);
        else
            PlayAhap(render.Ahaps);
    }

    /// <summary>They run side by side.</summary>
    public static void PlayWaveform(List<HapticAndroidWaveform>? waveforms)
    {
        if (!NorbelVibration.IsAndroid())
            return;
        // Each waveform gets a task of its own. They keep time with each other because a later one
        // begins with a silent step as long as its delay.
        if (waveforms is { Count: > 0 })
            waveforms.ForEach(static waveform => PlayWaveform(waveform));
        else
            EngineLog.Error($"HapticPlayer.PlayWaveform: waveforms is null or empty: null={waveforms is null}");
    }

    public static void PlayWaveform(HapticAndroidWaveform? waveform)
    {
        if (!NorbelVibration.IsAndroid() || !Enabled)
            return;
        if (waveform is null)
            EngineLog.Error("HapticPlayer.PlayWaveform: waveform is null");
        else
            PlayWaveform(waveform.Timings, waveform.Amplitudes);
    }

    /// <summary>Plays the steps on another thread, in real time. They may come from the network, so nonsense is refused.</summary>
    public static void PlayWaveform(long[] timings, int[] amplitudes)
    {
        // The arrays are refused as a whole, before anything plays. Both bounds are allowed: steps
        // of 0 and 10000 pass, -1 and 10001 don't.
        if (timings.Length != amplitudes.Length || timings.AsSpan().ContainsAnyExceptInRange(0, LongestStepMs))
        {
            EngineLog.Error($"HapticPlayer.PlayWaveform: a waveform needs an amplitude for each step, and steps of 0 to {LongestStepMs} ms");
            return;
        }

        // Read here and not inside the task, because the property makes and replaces its source
        // without a lock.
        CancellationToken exit = ExitToken;
        _ = Task.Run(() => PlayStepsAsync(timings, amplitudes, exit), exit);
    }

    /// <summary>Sends one pattern a frame; each knows its own times.</summary>
    public static void PlayAhap(List<string>? ahaps)
    {
        if (NorbelVibration.IsIOS() && ahaps is { Count: > 0 })
            PlayPatternsAsync(ahaps).Forget();
    }

    public static void PlayAhap(string? ahap)
    {
        if (NorbelVibration.IsIOS() && Enabled && !string.IsNullOrEmpty(ahap))
            UnityCoreHapticsProxy.PlayHapticsFromJSON(ahap);
    }

    /// <summary>The tick of a button.</summary>
    public static void Click()
    {
        if (!Enabled)
            return;
        if (NorbelVibration.IsAndroid())
            NorbelAndroidVibration.Click();
        else
            UnityCoreHapticsProxy.PlayTransientHaptics(0.4f, 0.8f);
    }

    /// <summary>Holds no thread between steps: a combo starts dozens of these.</summary>
    private static async Task PlayStepsAsync(long[] timings, int[] amplitudes, CancellationToken exit)
    {
        for (int i = 0; i < timings.Length && !exit.IsCancellationRequested; i++)
        {
            // A step without amplitude only lets its time pass: timings 30 and 20 with amplitudes
            // 0 and 200 wait 30 ms, then vibrate for 20.
            if (amplitudes[i] > 0)
            {
                lock (s_lock)
                    NorbelAndroidVibration.VibrateDirect((int)timings[i], amplitudes[i]);
            }

            // A cancelled delay returns without an exception, so it is the loop's own check of the
            // token that ends the playback.
            await Task.Delay((int)timings[i], exit).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    private static async Promise PlayPatternsAsync(List<string> ahaps)
    {
        for (int i = 0; i < ahaps.Count; i++)
        {
            // The first pattern starts within the call, each later one after another yield. The
            // list is read along the way, so changes made to it meanwhile would affect what plays.
            if (i > 0)
                await Promise.Yield();
            PlayAhap(ahaps[i]);
        }
    }
}
