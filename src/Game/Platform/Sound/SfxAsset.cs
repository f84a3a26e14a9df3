using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Platform;

/// <summary>A sound effect that varies from one time to the next. Copies sound like their source and share its cooldown.</summary>
public sealed class SfxAsset : DataAsset
{
    [Designer]
    private SfxAsset? m_sourceAsset;

    [Designer]
    private List<WeightedAudioData> m_audioDataList = [];

    [Designer(Min = 0)]
    private float m_volume = 1f;

    /// <summary>Up to how much louder or softer than usual, as a part of the volume.</summary>
    [Designer(Min = 0, Max = 1)]
    private float m_volumeVariance = 0.05f;

    [Designer(Min = 0)]
    private float m_pitch = 1f;

    [Designer(Min = 0, Max = 1)]
    private float m_pitchVariance = 0.01f;

    [Designer(Min = 0.01)]
    private float m_cooldownSeconds = 0.075f;

    private double m_lastPlayedTime = -1d;

    public bool IsCopy => m_sourceAsset.Exists();

    /// <summary>The asset itself unless it is a copy.</summary>
    public SfxAsset SourceAsset => m_sourceAsset.Exists() ? m_sourceAsset.SourceAsset : this;

    [PublicAPI]
    public IEnumerable<AudioClip> Clips => SourceAsset.m_audioDataList.Select(entry => entry.Data.Clip).OfType<AudioClip>();

    /// <summary>False for a short while after each start.</summary>
    public bool CanPlay => EngineHost.Current.Clock.Time - SourceAsset.m_lastPlayedTime > SourceAsset.m_cooldownSeconds;

    public void MarkPlayed() => SourceAsset.m_lastPlayedTime = EngineHost.Current.Clock.Time;

    /// <summary>Draws what is to be heard this time.</summary>
    /// <param name="clip">Null if the drawn entry is a silent one.</param>
    /// <returns>False if the asset has no sounds.</returns>
    public bool GetClip(out AudioClip? clip, out float volume, out float pitch)
    {
        if (IsCopy)
            return SourceAsset.GetClip(out clip, out volume, out pitch);
        clip = null;
        volume = 0f;
        pitch = 0f;
        if (WeightedAudioData.Draw(m_audioDataList) is not { Data: AudioData data })
            return false;
        clip = data.Clip;
        volume = Vary(m_volumeVariance) * data.Volume * m_volume;
        pitch = Vary(m_pitchVariance) * data.Pitch * m_pitch;
        return true;
    }

    [PublicAPI]
    public void DebugPlay() => SfxPlayer.Instance.PlaySfx(SourceAsset);

    /// <summary>What is only heard must not shift the random numbers that the board draws.</summary>
    private static float Vary(float variance) => float.Lerp(1f - variance, 1f + variance, Chance.Shared.NextSingle());
}
