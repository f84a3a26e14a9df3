using Tallbrook.Engine.Audio;

namespace Tallbrook.Platform;

/// <summary>A rented source. Disposing it gives the source back.</summary>
public readonly struct DisposableAudioSource(AudioSource source) : IDisposable
{
    public void Dispose() => SfxPlayer.Instance.ReturnSource(source);
}
