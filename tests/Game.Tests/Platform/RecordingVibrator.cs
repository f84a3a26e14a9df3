/*
 * Records vibrations as shots with start time, length and amplitude, so tests can read them back
 * from Shots.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.LocalServices;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

/// <summary>Notes what would have been felt.</summary>
internal sealed class RecordingVibrator(Clock clock) : IVibrator
{
    public Recording<(double Second, int Milliseconds, int Amplitude)> Shots { get; } = new();

    public void Initialize()
    {
    }

    public bool HasVibrator() => true;

    public bool HasAmplitudeControl() => true;

    public void VibrateTransient(int milliseconds, int amplitude) => Shots.Add((clock.RealTimeSinceStart, milliseconds, amplitude));

    public void VibrateWaveform(long[] timings, int[] amplitudes, int repeat)
    {
        // A waveform arrives whole, so later starts are computed: timings 100 and 200 give shots
        // at +0 and +0.1 s. Silent segments are recorded too.
        double second = clock.RealTimeSinceStart;
        foreach ((long timing, int amplitude) in timings.Zip(amplitudes))
        {
            Shots.Add((second, (int)timing, amplitude));
            second += timing / 1000.0;
        }
    }
}
