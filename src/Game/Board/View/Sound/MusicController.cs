using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Plays the music of its scene. Whoever watches the player's setting hands it on.</summary>
public sealed class MusicController : Component, IConsumer<bool>
{
    private AssetRequest<AudioClip> m_request = null!;
    private TweenHandle m_fade;

    public AudioSource Source { get; set; } = null!;

    /// <summary>Name of the clip, which is loaded while the scene runs already.</summary>
    public string Music { get; set; } = "";

    /// <summary>Beside the effects of this scene; the player's setting comes on top.</summary>
    public float Volume { get; set; } = 1f;

    public float FadeDuration { get; set; } = 1f;

    private static bool IsMusicEnabled => Variable.GetValue("Bool_MusicEnabled", defaultValue: true);

    private float FullVolume => Volume * Variable.GetValue("Float_GlobalMusicVolumeMultiplier", defaultValue: 1f);

    /// <summary>Music that was faded out goes on silently.</summary>
    public void ToggleMusic(bool toggle)
    {
        if (toggle && !IsMusicEnabled)
            return;
        if (toggle && !Source.IsPlaying)
        {
            Source.Volume = 0f;
            Source.Play();
        }

        Fade(toggle ? FullVolume : 0f, FadeDuration);
    }

    public void Consume(bool value) => ToggleMusic(value);

    /// <summary>Lets the music step back for a while.</summary>
    public void SetVolumeMultiplier(float multiplier, float duration)
    {
        if (IsMusicEnabled)
            Fade(FullVolume * multiplier, duration);
    }

    protected override void OnEnabled()
    {
        m_request = EngineHost.Current.Assets.LoadLater<AudioClip>(Music);
        m_request.Completed += request =>
        {
            Source.Clip = request.Result;
            ToggleMusic(true);
        };
    }

    protected override void OnDisabled()
    {
        m_fade.Kill();
        Source.Clip = null;
        m_request.Release();
    }

    private void Fade(float volume, float duration)
    {
        m_fade.Kill();
        m_fade = Source.JTVolume(volume, duration);
    }
}
