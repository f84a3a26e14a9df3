using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Audio;

/// <summary>A sound as 16-bit samples, ready to be mixed.</summary>
public sealed class AudioClip : EngineObject
{
    private readonly ReadOnlyMemory<short> m_samples;

    /// <param name="samples">Left and right in turn where there are two channels; not copied.</param>
    /// <param name="channels">1 or 2.</param>
    /// <param name="sampleRate">Frames a second.</param>
    public AudioClip(string name, ReadOnlyMemory<short> samples, int channels, int sampleRate)
    {
        if (channels is not (1 or 2) || sampleRate <= 0 || samples.IsEmpty || samples.Length % channels != 0)
            throw new ArgumentException($"{samples.Length} samples on {channels} channels at {sampleRate} Hz are no sound.");
        Name = name;
        Channels = channels;
        SampleRate = sampleRate;
        m_samples = samples;
    }

    public int Channels { get; }

    public int SampleRate { get; }

    public int FrameCount => m_samples.Length / Channels;

    public float LengthSeconds => (float)FrameCount / SampleRate;

    public ReadOnlySpan<short> Samples => m_samples.Span;
}
