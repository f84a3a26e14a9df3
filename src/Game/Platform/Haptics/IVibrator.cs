namespace Tallbrook.Platform;

/// <summary>The motor of an Android device.</summary>
public interface IVibrator
{
    /// <summary>Comes once, before everything else.</summary>
    void Initialize();

    bool HasVibrator();

    bool HasAmplitudeControl();

    /// <summary>Returns at once. Comes from any thread.</summary>
    void VibrateTransient(int milliseconds, int amplitude);

    /// <param name="repeat">The step from which it goes on for ever, or -1.</param>
    void VibrateWaveform(long[] timings, int[] amplitudes, int repeat);
}
