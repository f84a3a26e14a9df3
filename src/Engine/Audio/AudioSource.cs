using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Audio;

/// <summary>
/// Plays one clip at a time. The clock decides when a sound is over, so a source behaves the same with and without a
/// sound device. Sounds run in real time: the game's speed doesn't change them. A source that is switched off stops;
/// a loop begins again when it is switched on.
/// </summary>
[ExecutionOrder(-1000)]
public sealed class AudioSource : Component
{
    private AudioClip? m_clip;
    private AudioVoice? m_voice;
    private bool m_isPaused;
    private bool m_playsWhenEnabled;

    /// <summary>Another clip, or none, stops the sound that plays.</summary>
    public AudioClip? Clip
    {
        get => m_clip;
        set
        {
            if (m_clip == value)
                return;
            Stop();
            m_clip = value;
        }
    }

    /// <summary>From 0 to 1; what lies outside sounds like the nearer end.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Factor on the clip's speed and thereby on its pitch.</summary>
    public float Pitch { get; set; } = 1f;

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan { get; set; }

    public bool Loop { get; set; }

    /// <summary>Seconds that a full volume takes to fade out when the sound is stopped.</summary>
    public float ReleaseSeconds { get; set; }

    public bool Mute { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>How far into the clip the sound is.</summary>
    public float PositionSeconds { get; private set; }

    private static AudioSystem Audio => EngineHost.Current.Audio;

    /// <summary>The voice that plays the clip, unless it has ended already and serves another source.</summary>
    private AudioVoice? Voice => m_voice?.Owner == this ? m_voice : null;

    // A sound that stood still would never end.
    private VoiceSettings Settings => new(Mute ? 0f : Math.Clamp(Volume, 0f, 1f), Math.Clamp(Pan, -1f, 1f), Math.Max(Pitch, 0.01f), Loop);

    /// <summary>Plays the clip from its beginning, or goes on after <see cref="Pause"/>.</summary>
    public void Play()
    {
        bool goesOn = m_isPaused;
        if (!goesOn)
            Stop();
        if (!Enabled || !SceneObject.ActiveInHierarchy)
        {
            m_playsWhenEnabled = Loop;
            return;
        }

        if (!m_clip.Exists())
            return;
        IsPlaying = true;
        m_isPaused = false;
        if (!goesOn)
            m_voice = Audio.Start(m_clip, Settings, this);
        else
            Voice?.IsPaused = false;
    }

    /// <summary>Plays a clip beside the source's own sound. Nothing that happens to the source later changes it.</summary>
    public void PlayOneShot(AudioClip clip, float volume = 1f)
    {
        if (Enabled && SceneObject.ActiveInHierarchy)
            Audio.Start(clip, Settings with { Volume = Settings.Volume * volume, IsLoop = false });
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        m_isPaused = true;
        Voice?.IsPaused = true;
    }

    public void Stop()
    {
        Voice?.ReleaseSeconds = ReleaseSeconds;
        Voice?.IsStopping = true;
        Forget();
        m_playsWhenEnabled = false;
    }

    protected override void OnEnabled()
    {
        if (m_playsWhenEnabled)
            Play();
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying)
            return;
        VoiceSettings settings = Settings;
        Voice?.Settings = settings;
        PositionSeconds += Audio.DeltaTime * settings.Pitch;
        if (PositionSeconds < m_clip!.LengthSeconds)
            return;
        if (Loop)
            PositionSeconds %= m_clip.LengthSeconds;
        else
            Forget();
    }

    protected override void OnDisabled()
    {
        bool playsAgain = Loop && IsPlaying;
        Stop();
        m_playsWhenEnabled = playsAgain;
    }

    /// <summary>The sound is over for the source; its voice may still have to play the last few milliseconds.</summary>
    private void Forget()
    {
        IsPlaying = false;
        m_isPaused = false;
        PositionSeconds = 0f;
        m_voice = null;
    }
}
