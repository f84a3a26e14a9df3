/*
 * Hands both calls to AudioData's own equality, and counts two nulls as equal.
 */
namespace Tallbrook.Platform;

/// <inheritdoc cref="AudioData"/>
public readonly struct AudioDataEqualityComparer : IEqualityComparer<AudioData>
{
    public bool Equals(AudioData? x, AudioData? y) => object.Equals(x, y);

    public int GetHashCode(AudioData data) => data.GetHashCode();
}
