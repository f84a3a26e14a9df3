using System.Runtime.InteropServices;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Audio;

/// <summary>A sound as 16-bit samples, ready to be mixed.</summary>
public sealed class AudioClip : EngineObject
{
    private const int FramesBefore = 1;
    private const int FramesAfter = 2;

    /// <param name="samples">Left and right in turn where there are two channels; copied.</param>
    /// <param name="channels">1 or 2.</param>
    /// <param name="sampleRate">Frames a second.</param>
    public AudioClip(string name, ReadOnlySpan<short> samples, int channels, int sampleRate)
        : this(name, samples.Length, channels, sampleRate)
    {
        samples.CopyTo(OwnSamples);
        PadWithOtherEnd();
    }

    /// <summary>Reads the samples from where the stream is.</summary>
    internal AudioClip(string name, Stream stream, int sampleCount, int channels, int sampleRate)
        : this(name, sampleCount, channels, sampleRate)
    {
        stream.ReadExactly(MemoryMarshal.AsBytes(OwnSamples));
        PadWithOtherEnd();
    }

    private AudioClip(string name, int sampleCount, int channels, int sampleRate)
    {
        if (channels is not (1 or 2) || sampleRate <= 0 || sampleCount <= 0 || sampleCount % channels != 0)
            throw new ArgumentException($"{sampleCount} samples on {channels} channels at {sampleRate} Hz are no sound.");
        Name = name;
        Channels = channels;
        SampleRate = sampleRate;
        FrameCount = sampleCount / channels;
        PaddedSamples = GC.AllocateUninitializedArray<short>(sampleCount + (FramesBefore + FramesAfter) * channels);
    }

    public int Channels { get; }

    public int SampleRate { get; }

    public int FrameCount { get; }

    public float LengthSeconds => (float)FrameCount / SampleRate;

    public ReadOnlySpan<short> Samples => OwnSamples;

    /// <summary>
    /// The samples between a frame of their end and two of their beginning, so that a curve through four frames needs no
    /// special case where a loop joins.
    /// </summary>
    internal short[] PaddedSamples { get; }

    private Span<short> OwnSamples => PaddedSamples.AsSpan(FramesBefore * Channels, FrameCount * Channels);

    private void PadWithOtherEnd()
    {
        for (int i = 0; i < FramesBefore * Channels; i++)
            PaddedSamples[i] = PaddedSamples[i + FrameCount * Channels];
        for (int i = (FramesBefore + FrameCount) * Channels; i < PaddedSamples.Length; i++)
            PaddedSamples[i] = PaddedSamples[i - FrameCount * Channels];
    }
}
