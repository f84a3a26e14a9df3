using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Where screens and whatever else belongs to no level play their sounds.</summary>
public sealed class GlobalAudio : SingletonBehaviour<GlobalAudio>
{
    public void PlayOneShot(AudioClip? clip, float volume = 1f, float pitch = 1f) => SfxPlayer.Instance.PlaySfx(clip, volume, pitch);

    protected override void OnCreated() => SetupInstance(persistOnLoad: true);
}
