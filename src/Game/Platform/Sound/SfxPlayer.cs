using JetBrains.Annotations;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Plays all sound effects. A clip that has only just started isn't started again.</summary>
[ExecutionOrder(-10)]
public sealed class SfxPlayer : Component
{
    private const int AudioSourcePoolSize = 32;
    private const double DefaultClipCooldown = 0.125;
    private const float SilentVolume = 0.001f;

    private static SfxPlayer? s_instance;

    /// <summary>The idle ones.</summary>
    private readonly List<AudioSource> m_sources = new(AudioSourcePoolSize);

    /// <summary>When each clip was last started, by its id.</summary>
    private readonly Dictionary<int, double> m_cooldownTimes = new(64);

    /// <summary>Made at the first call, for the whole run.</summary>
    public static SfxPlayer Instance
    {
        get
        {
            if (s_instance.Exists())
                return s_instance;
            SceneObject owner = new(nameof(SfxPlayer));
            owner.KeepAcrossScenes();
            return s_instance = owner.AddComponent<SfxPlayer>();
        }
    }

    /// <summary>The player's setting.</summary>
    public bool SfxEnabled => !Variable.TryGetValue("Bool_SoundsEnabled", out bool isEnabled) || isEnabled;

    private static float GlobalVolume => Variable.TryGetValue("Float_GlobalAudioVolumeMultiplier", out float volume) ? volume : 1f;

    /// <summary>The asset's own cooldown counts in place of its clips'.</summary>
    public void PlaySfx(SfxAsset? sfx)
    {
        if (!sfx.Exists() || !sfx.CanPlay || !SfxEnabled || m_sources.Count == 0 || !sfx.GetClip(out AudioClip? clip, out float volume, out float pitch))
            return;
        sfx.MarkPlayed();
        PlayInternal(clip, volume, pitch);
    }

    /// <param name="clip">Nothing is heard without one.</param>
    public void PlaySfx(AudioClip? clip, float volume = 1f, float pitch = 1f)
    {
        if (!clip.Exists() || m_sources.Count == 0)
            return;
        // A cascade asks for most sounds in vain, so the cheap question comes first.
        double now = EngineHost.Current.Clock.Time;
        if ((m_cooldownTimes.TryGetValue(clip.InstanceId, out double last) && now - last < DefaultClipCooldown) || !SfxEnabled)
            return;
        m_cooldownTimes[clip.InstanceId] = now;
        PlayInternal(clip, volume, pitch);
    }

    [PublicAPI]
    public void PlaySfx(AudioData audioData, float volume = 1f, float pitch = 1f) =>
        PlaySfx(audioData.Clip, audioData.Volume * volume, audioData.Pitch * pitch);

    /// <summary>A source for sounds of the caller's own, which disposes the token.</summary>
    public DisposableAudioSource RentSource(out AudioSource source)
    {
        if (m_sources.Count == 0)
            CreateNewSource();
        source = TakeSource();
        return new DisposableAudioSource(source);
    }

    public void ReturnSource(AudioSource? source)
    {
        if (!source.Exists())
            return;
        if (m_sources.Contains(source))
        {
            EngineLog.Error($"Source returned {source.Name} is already in the pool", source);
            return;
        }

        source.Clip = null;
        source.Volume = 1f;
        source.Pitch = 1f;
        source.Loop = false;
        m_sources.Add(source);
    }

    /// <summary>The volume for rented sources: 0 when effects are off.</summary>
    public float GetVolume() => SfxEnabled ? GlobalVolume : 0f;

    protected override void OnCreated()
    {
        for (int i = 0; i < AudioSourcePoolSize; i++)
            CreateNewSource();
    }

    private void CreateNewSource() => m_sources.Add(new SceneObject("SfxPlayerSource", Transform).AddComponent<AudioSource>());

    private AudioSource TakeSource()
    {
        AudioSource source = m_sources[^1];
        m_sources.RemoveAt(m_sources.Count - 1);
        return source;
    }

    private void PlayInternal(AudioClip? clip, float volume, float pitch)
    {
        volume *= GlobalVolume;
        if (!clip.Exists() || volume < SilentVolume)
            return;
        AudioSource source = TakeSource();
        source.Clip = clip;
        source.Volume = Math.Min(volume, 1f);
        source.Pitch = pitch;
        source.Play();
        ReturnWhenOverAsync(source).Forget();
    }

    private async Promise ReturnWhenOverAsync(AudioSource source)
    {
        do
        {
            await Promise.NextFrame();
        }
        while (source.Exists() && source.IsPlaying);
        ReturnSource(source);
    }
}
