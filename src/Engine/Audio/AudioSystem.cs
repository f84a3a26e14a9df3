using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Audio;

/// <summary>
/// The sound of the running engine. Without a device everything behaves the same, only nothing is heard.
/// </summary>
public sealed class AudioSystem : IDisposable
{
    private const int HeardStartsPerFrame = 4;

    private readonly Clock m_clock;
    private readonly List<AudioClip> m_startedThisFrame = [];
    private AudioDevice? m_device;
    private bool m_wasPaused;

    internal AudioSystem(Clock clock) => m_clock = clock;

    /// <summary>Of everything together, from 0 to 1.</summary>
    public float Volume
    {
        get => Mixer.Volume;
        set => Mixer.Volume = Math.Clamp(value, 0f, 1f);
    }

    /// <summary>Lets every sound stand where it is while the game is in the background.</summary>
    internal bool IsPaused
    {
        get => Mixer.IsPaused;
        set
        {
            Mixer.IsPaused = value;
            m_wasPaused |= value;
        }
    }

    internal AudioMixer Mixer { get; } = new();

    /// <summary>Whether anybody takes samples from the mixer; otherwise no voice would ever end.</summary>
    internal bool IsHeard { get; set; }

    /// <summary>Seconds that the sounds run on in this frame: real time, whatever the game's speed, without pauses.</summary>
    internal float DeltaTime { get; private set; }

    /// <summary>Lets the machine's sound device play what starts from now on. Where there is none, the log says so.</summary>
    public void OpenDevice()
    {
        m_device = AudioDevice.Open(Mixer);
        IsHeard = m_device is not null;
    }

    public void Dispose()
    {
        IsHeard = false;
        m_device?.Dispose();
        m_device = null;
    }

    internal void Step()
    {
        // The first frame after a pause covers the pause.
        DeltaTime = m_wasPaused ? 0f : m_clock.UnscaledDeltaTime;
        m_wasPaused = IsPaused;
        m_startedThisFrame.Clear();
        m_device?.ReportLoss();
    }

    /// <returns>The voice to change the sound with, or null when it isn't heard.</returns>
    internal AudioVoice? Start(AudioClip clip, VoiceSettings settings, AudioSource? owner = null)
    {
        if (!IsHeard)
            return null;
        if (!settings.IsLoop)
        {
            // Equal sounds add up to one as loud as they are many, so each further one adds less and soon nothing.
            m_startedThisFrame.Add(clip);
            int number = 0;
            foreach (AudioClip started in m_startedThisFrame)
                number += started == clip ? 1 : 0;
            if (number > HeardStartsPerFrame)
                return null;
            settings = settings with { Volume = settings.Volume / (number * number) };
        }

        return Mixer.Start(clip, settings, owner);
    }
}
