using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Platform;

/// <summary>Plays all sound effects. A clip that has only just started isn't started again.</summary>
public sealed class SfxPlayer : Component
{
    public static SfxPlayer Instance => throw new NotImplementedException();

    /// <summary>The player's setting.</summary>
    public bool SfxEnabled => throw new NotImplementedException();

    public void PlaySfx(SfxAsset sfx) => throw new NotImplementedException();

    public void PlaySfx(AudioClip? clip, float volume = 1f, float pitch = 1f) => throw new NotImplementedException();

    public void PlaySfx(AudioData audioData, float volume = 1f, float pitch = 1f) =>
        PlaySfx(audioData.Clip, audioData.Volume * volume, audioData.Pitch * pitch);

    /// <summary>A source for sounds of the caller's own, which disposes the token.</summary>
    public DisposableAudioSource RentSource(out AudioSource source) => throw new NotImplementedException();

    public void ReturnSource(AudioSource source) => throw new NotImplementedException();

    /// <summary>The volume for rented sources: 0 when effects are off.</summary>
    public float GetVolume() => throw new NotImplementedException();
}
