using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Audio;

/// <summary>A sound as 16-bit samples, ready to be mixed.</summary>
public sealed class AudioClip : EngineObject
{
    /// <summary>Frames of the clip's other end around its samples, so that a reader between two frames never looks back.</summary>
    internal const int FramesBefore = 1;
    internal const int FramesAfter = 2;

    /// <param name="samples">Left and right in turn where there are two channels; copied.</param>
    /// <param name="channels">1 or 2.</param>
    /// <param name="sampleRate">Frames a second.</param>
    public AudioClip(string name, ReadOnlySpan<short> samples, int channels, int sampleRate)
    {
        ArgumentOutOfRangeException.ThrowIfZero(samples.Length);
        ArgumentOutOfRangeException.ThrowIfNotEqual(channels is 1 or 2, true, nameof(channels));
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(sampleRate);
        if (samples.Length % channels != 0)
            throw new ArgumentException("The last frame lacks a channel.", nameof(samples));

        Name = name;
        Channels = channels;
        SampleRate = sampleRate;
        FrameCount = samples.Length / channels;
        PaddedSamples = new short[samples.Length + (FramesBefore + FramesAfter) * channels];
        samples.CopyTo(PaddedSamples.AsSpan(FramesBefore * channels));
        for (int frame = -FramesBefore; frame < FramesAfter; frame++)
        {
            int padding = frame < 0 ? 0 : FramesBefore + FrameCount + frame;
            int other = frame < 0 ? FrameCount - 1 : frame % FrameCount;
            samples.Slice(other * channels, channels).CopyTo(PaddedSamples.AsSpan(padding * channels));
        }
    }

    public int Channels { get; }

    public int SampleRate { get; }

    public int FrameCount { get; }

    public float LengthSeconds => (float)FrameCount / SampleRate;

    public ReadOnlySpan<short> Samples => PaddedSamples.AsSpan(FramesBefore * Channels, FrameCount * Channels);

    internal short[] PaddedSamples { get; }
}
