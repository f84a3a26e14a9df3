using JetBrains.Annotations;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Platform;

/// <summary>Plays the music of its scene. Whoever watches the player's setting hands it on.</summary>
public sealed class MusicController : Component, IConsumer<bool>
{
    private static MusicController? s_current;
    private static bool s_isDisabledGlobally;

    private TweenHandle m_tweenHandle;
    private bool m_shouldPlay;

    /// <summary>The one that was enabled last, even if it no longer is.</summary>
    public static MusicController? Current
    {
        get => s_current;
        set
        {
            if (s_current is null)
                StaticLifetimeUtility.RegisterDisposeCallback(static () => s_current = null);
            s_current = value;
            if (!value.Exists() || !s_isDisabledGlobally)
                return;
            Log.Message("MusicController.Current: Disabling music");
            value.ToggleMusic(false);
        }
    }

    /// <summary>Where others can find the controller, if anywhere.</summary>
    public DependencyContainerSO? Container { get; set; }

    public AudioSource Source { get; set; } = null!;

    /// <summary>Name of the clip, which is loaded while the scene runs already.</summary>
    public string Music { get; set; } = "";

    /// <summary>Beside the effects of this scene; the player's setting comes on top.</summary>
    public float Volume { get; set; } = 1f;

    public float FadeDuration { get; set; } = 1f;

    private static bool MayPlay => !s_isDisabledGlobally && Variable.GetValue("Bool_MusicEnabled", defaultValue: true);

    /// <summary>Adds music that plays in a loop and follows the player's setting.</summary>
    public static MusicController Add(Transform parent, string music)
    {
        SceneObject node = new("Music", parent);
        AudioSource source = node.AddComponent<AudioSource>(s => (s.Loop, s.ReleaseSeconds) = (true, 0.5f));
        MusicController controller = node.AddComponent<MusicController>(m =>
        {
            m.Source = source;
            m.Music = music;
        });
        node.AddComponent<BoolObserver>(o =>
        {
            o.Variable = Variable.Get<BoolVariable>("Bool_MusicEnabled");
            o.Consumers = [controller];
            o.NotifyOnEnable = false;
        });
        return controller;
    }

    public static void EnableAllMusic() => SetDisabledGlobally(false);

    /// <summary>Silences the music of every scene, whatever the player's setting.</summary>
    [PublicAPI]
    public static void DisableAllMusic()
    {
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_isDisabledGlobally = false);
        SetDisabledGlobally(true);
    }

    public float GetVolume() => Volume * Variable.GetValue("Float_GlobalMusicVolumeMultiplier", defaultValue: 1f);

    /// <summary>Music that was faded out goes on silently.</summary>
    public void ToggleMusic(bool toggle)
    {
        if (!Source.Exists() || (toggle && !MayPlay))
            return;
        if (toggle && !Source.IsPlaying)
            Play(volume: 0f);
        Fade(toggle ? GetVolume() : 0f, FadeDuration);
    }

    public void Consume(bool value) => ToggleMusic(value);

    /// <summary>Lets the music step back for a while.</summary>
    public void SetVolumeMultiplier(float multiplier, float duration)
    {
        if (MayPlay)
            Fade(GetVolume() * multiplier, duration);
    }

    /// <summary>Like <see cref="SetVolumeMultiplier"/>, but the volume stays as it is for the delay.</summary>
    public void FadeMusicVolume(float fadePercentage, float duration, float delay)
    {
        if (!MayPlay)
            return;
        Fade(GetVolume() * fadePercentage, duration);
        if (delay > 0f)
            m_tweenHandle.SetDelay(delay);
    }

    /// <summary>A fade that the caller owns.</summary>
    public TweenHandle FadeMusic(float targetVolume, float duration) => Source.JTVolume(targetVolume, duration);

    protected override void OnCreated() => Container?.Bind(this);

    protected override void OnEnabled()
    {
        if (Source.Clip is null)
            Load();
        if (MayPlay)
            Play(GetVolume());
        Current = this;
    }

    protected override void OnDisabled()
    {
        m_tweenHandle.Kill();
        m_shouldPlay = false;
        Source.Stop();
    }

    private static void SetDisabledGlobally(bool isDisabled)
    {
        if (s_isDisabledGlobally == isDisabled)
            return;
        s_isDisabledGlobally = isDisabled;
        if (s_current.Exists())
            s_current.ToggleMusic(!isDisabled);
    }

    /// <summary>For good: the player comes back soon, and only what is heard takes memory.</summary>
    private void Load() => EngineHost.Current.Assets.LoadLater<AudioClip>(Music).Completed += request =>
    {
        Source.Clip = request.Result;
        if (m_shouldPlay)
            Source.Play();
    };

    /// <summary>Begins now, or as soon as the clip is there.</summary>
    private void Play(float volume)
    {
        m_shouldPlay = true;
        Source.Volume = volume;
        if (Source.Clip is not null)
            Source.Play();
    }

    private void Fade(float volume, float duration)
    {
        m_tweenHandle.Kill();
        m_tweenHandle = FadeMusic(volume, duration);
    }
}
