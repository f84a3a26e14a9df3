using Tallbrook.Engine.Audio;
using Tallbrook.Platform;

namespace Tallbrook.Board.View;

/// <summary>The board's way to the sound effects.</summary>
public sealed class AudioSourceController : BoardSceneComponent<AudioSourceController>
{
    private SfxPlayer m_player = null!;

    /// <summary>Plays at once, also when the scene has gone.</summary>
    public void PlayOneShot(AudioClip? clip, float volume = 1f, float pitch = 1f) => m_player.PlaySfx(clip, volume, pitch);

    /// <summary>The player makes its sources now rather than at the first sound.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        m_player = SfxPlayer.Instance;
    }
}
