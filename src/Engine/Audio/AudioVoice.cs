namespace Tallbrook.Engine.Audio;

/// <summary>
/// One place in the mix. The game's thread starts an idle voice; from then on the mixing thread alone moves through the
/// samples, while the game may still write the settings and the two switches, until the sound is over and the voice
/// idle again. So neither thread ever waits for the other, and no order is lost while the device stands still.
/// </summary>
internal sealed class AudioVoice
{
    private const int FramesOfCurve = 4;

    private AudioClip m_clip = null!;
    private double m_frame;
    private float m_left;
    private float m_right;
    private volatile bool m_isBusy;

    public bool IsBusy => m_isBusy;

    /// <summary>Who may change the voice; others have no business with it after the start.</summary>
    public AudioSource? Owner { get; private set; }

    /// <summary>The mixing thread may catch it half written; that lasts for one block.</summary>
    public VoiceSettings Settings { get; set; }

    public bool IsPaused { get; set; }

    /// <summary>How long a full volume takes to fade out once the voice is stopped; none lasts one block.</summary>
    public float ReleaseSeconds { get; set; }

    /// <summary>Fades out; the voice is idle then.</summary>
    public bool IsStopping { get; set; }

    public void Start(AudioClip clip, in VoiceSettings settings, AudioSource? owner)
    {
        m_clip = clip;
        m_frame = 0;
        Owner = owner;
        Settings = settings;
        IsPaused = false;
        ReleaseSeconds = 0f;
        IsStopping = false;
        // A loop may begin in full swing; any other clip begins in silence, and a ramp would only blunt its attack.
        (m_left, m_right) = settings.IsLoop ? default : TargetVolumes(settings);
        m_isBusy = true;
    }

    /// <summary>Adds the voice to a block of the mixing thread. Volumes reach their new values at the block's end.</summary>
    public void MixInto(Span<float> block)
    {
        VoiceSettings settings = Settings;
        bool isStopping = IsStopping;
        (float left, float right) = isStopping ? Release(block.Length / 2) : IsPaused ? default : TargetVolumes(settings);
        if (IsPaused && !isStopping && m_left == 0f && m_right == 0f)
            return;

        ReadOnlySpan<short> samples = m_clip.Samples;
        Span<short> joint = stackalloc short[FramesOfCurve * 2];
        int channels = m_clip.Channels;
        int frameCount = m_clip.FrameCount;
        double speed = (double)settings.Pitch * m_clip.SampleRate / AudioMixer.SampleRate;
        float leftStep = (left - m_left) / (block.Length / 2);
        float rightStep = (right - m_right) / (block.Length / 2);
        for (int i = 0; i < block.Length; i += 2)
        {
            if (m_frame >= frameCount)
            {
                if (!settings.IsLoop)
                {
                    End();
                    return;
                }

                m_frame %= frameCount;
            }

            int frame = (int)m_frame;
            float part = (float)(m_frame - frame);
            ReadOnlySpan<short> around = frame > 0 && frame + FramesOfCurve - 1 <= frameCount
                ? samples.Slice((frame - 1) * channels, FramesOfCurve * channels)
                : JoinEnds(samples, (frame - 1) * channels, joint[..(FramesOfCurve * channels)]);
            float sample = Interpolate(around[0], around[channels], around[2 * channels], around[3 * channels], part);
            block[i] += sample * m_left;
            if (channels == 2)
                sample = Interpolate(around[1], around[3], around[5], around[7], part);
            block[i + 1] += sample * m_right;
            m_left += leftStep;
            m_right += rightStep;
            m_frame += speed;
        }

        (m_left, m_right) = (left, right);
        if (isStopping && left == 0f && right == 0f)
            End();
    }

    private static (float Left, float Right) TargetVolumes(in VoiceSettings settings)
    {
        float volume = settings.Volume / short.MaxValue;
        return (volume * Math.Min(1f, 1f - settings.Pan), volume * Math.Min(1f, 1f + settings.Pan));
    }

    /// <summary>Copies samples that begin before the first or end after the last one, as a loop plays them.</summary>
    private static ReadOnlySpan<short> JoinEnds(ReadOnlySpan<short> samples, int first, Span<short> joint)
    {
        for (int i = 0; i < joint.Length; i++)
            joint[i] = samples[(first + i + samples.Length) % samples.Length];
        return joint;
    }

    private (float Left, float Right) Release(int frames)
    {
        if (ReleaseSeconds <= 0f)
            return default;
        float step = frames / (ReleaseSeconds * AudioMixer.SampleRate * short.MaxValue);
        return (Math.Max(m_left - step, 0f), Math.Max(m_right - step, 0f));
    }

    private void End()
    {
        m_clip = null!;
        m_isBusy = false;
    }

    /// <summary>The cubic curve from b to c that takes its directions from their neighbours.</summary>
    private static float Interpolate(float a, float b, float c, float d, float part)
    {
        float slope = 0.5f * (c - a);
        float bend = a - 2.5f * b + 2f * c - 0.5f * d;
        float twist = 0.5f * (d - a) + 1.5f * (b - c);
        return ((twist * part + bend) * part + slope) * part + b;
    }
}
