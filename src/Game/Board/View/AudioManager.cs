using Tallbrook.Board.Model;
using Tallbrook.Engine.Audio;
using Tallbrook.Platform;

namespace Tallbrook.Board.View;

/// <summary>Makes the board heard.</summary>
public sealed class AudioManager : GameSystem<AudioManager>
{
    /// <summary>Plays at once.</summary>
    public void QueueAudio(AudioData data, float volume = 1f, float pitch = 1f) => SfxPlayer.Instance.PlaySfx(data, volume, pitch);

    /// <inheritdoc cref="QueueAudio(AudioData, float, float)"/>
    public void QueueAudio(AudioClip? clip, float volume = 1f, float pitch = 1f) => SfxPlayer.Instance.PlaySfx(clip, volume, pitch);
}
