namespace Tallbrook.Engine.Audio;

/// <summary>
/// Mixes the voices into one stereo stream. <see cref="Fill"/> runs on the sound device's thread, where it takes no lock
/// and allocates nothing; the rest belongs to the game's thread.
/// </summary>
internal sealed class AudioMixer
{
    public const int SampleRate = 48000;

    /// <summary>Five milliseconds: the length of every change of volume.</summary>
    public const int BlockFrames = 240;

    public const int VoiceCount = 64;

    /// <summary>Further voices that only loops may take, so that a storm of effects never silences the music.</summary>
    private const int SpareLoopVoices = 4;

    private readonly AudioVoice[] m_voices = new AudioVoice[VoiceCount + SpareLoopVoices];
    private readonly float[] m_block = new float[BlockFrames * 2];
    private readonly Limiter m_limiter = new(BlockFrames * 2);
    private int m_taken = BlockFrames * 2;
    private float m_volume = 1f;

    public AudioMixer()
    {
        for (int i = 0; i < m_voices.Length; i++)
            m_voices[i] = new AudioVoice();
    }

    public float Volume { get; set; } = 1f;

    /// <summary>Fades out, then lets every sound stand where it is.</summary>
    public bool IsPaused { get; set; }

    /// <returns>The voice that plays the clip, or null when all are busy.</returns>
    public AudioVoice? Start(AudioClip clip, in VoiceSettings settings, AudioSource? owner = null)
    {
        int count = settings.IsLoop ? m_voices.Length : VoiceCount;
        for (int i = 0; i < count; i++)
        {
            if (m_voices[i].IsBusy)
                continue;
            m_voices[i].Start(clip, settings, owner);
            return m_voices[i];
        }

        return null;
    }

    /// <summary>Writes the next samples, left and right in turn.</summary>
    public void Fill(Span<float> output)
    {
        while (output.Length > 0)
        {
            if (m_taken == m_block.Length)
            {
                MixBlock();
                m_taken = 0;
            }

            int count = Math.Min(output.Length, m_block.Length - m_taken);
            m_block.AsSpan(m_taken, count).CopyTo(output);
            m_taken += count;
            output = output[count..];
        }
    }

    private void MixBlock()
    {
        Array.Clear(m_block);
        float volume = IsPaused ? 0f : Volume;
        if (!IsPaused || m_volume > 0f)
        {
            foreach (AudioVoice voice in m_voices)
            {
                if (voice.IsBusy)
                    voice.MixInto(m_block);
            }
        }

        float step = (volume - m_volume) / BlockFrames;
        for (int i = 0; i < m_block.Length; i += 2)
        {
            m_block[i] *= m_volume;
            m_block[i + 1] *= m_volume;
            m_volume += step;
        }

        m_volume = volume;
        m_limiter.Exchange(m_block);
    }
}
