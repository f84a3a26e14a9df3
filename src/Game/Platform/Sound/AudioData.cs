using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;

namespace Tallbrook.Platform;

/// <summary>A sound as it is to be played. Two are equal when their clips are and their volumes nearly are.</summary>
public sealed class AudioData : IEquatable<AudioData>
{
    private const float VolumeTolerance = 0.000001f;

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

    public bool Equals(AudioData? other) =>
        other is not null
        && m_clip == other.m_clip
        && Math.Abs(m_volume - other.m_volume) <= VolumeTolerance * Math.Max(m_volume, other.m_volume);

    public override bool Equals(object? obj) => Equals(obj as AudioData);

    /// <summary>Of the clip alone: nearly equal volumes could fall on both sides of any rounding.</summary>
    public override int GetHashCode() => m_clip?.InstanceId ?? 0;
}
