using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;

namespace Tallbrook.Platform;

/// <summary>A sound as it is to be played. Two are equal when their clips and volumes are.</summary>
public sealed class AudioData : IEquatable<AudioData>
{
    [Designer]
    private AudioClip? m_clip;

    [Designer(Min = 0)]
    private float m_volume = 1f;

    [Designer(Min = 0)]
    private float m_pitch = 1f;

    public AudioData()
    {
    }

    public AudioData(AudioClip? clip) => m_clip = clip;

    public AudioClip? Clip => m_clip;

    public float Volume => m_volume;

    public float Pitch => m_pitch;

    public bool Equals(AudioData? other) => throw new NotImplementedException();

    public override bool Equals(object? obj) => Equals(obj as AudioData);

    public override int GetHashCode() => throw new NotImplementedException();
}
