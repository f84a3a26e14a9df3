using System.Globalization;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// Names one tween. It stays valid until the frame after the tween ended and never becomes valid again; whatever is done
/// with an invalid handle is ignored. The default handle is invalid.
/// </summary>
public readonly struct TweenHandle(int index, int version, UFreeList<int> indices) : IEquatable<TweenHandle>, IFormattable, IDisposable
{
    private readonly UFreeList<int> m_indices = indices;

    public int Index { get; } = index;

    public int Version { get; } = version;

    public bool IsValid => m_indices.IsValid && m_indices.IsEntryValid(Index, Version);

    public static bool operator ==(TweenHandle left, TweenHandle right) => left.Equals(right);

    public static bool operator !=(TweenHandle left, TweenHandle right) => !left.Equals(right);

    public bool Equals(TweenHandle other) => Index == other.Index && Version == other.Version;

    public override bool Equals(object? obj) => obj is TweenHandle other && Equals(other);

    public override int GetHashCode() => Index;

    public override string ToString() => ToString(null, CultureInfo.InvariantCulture);

    public string ToString(string? format, IFormatProvider? formatProvider) =>
        string.Create(formatProvider, $"TH({Index}, {Version})");

    /// <summary>Kills the tween.</summary>
    public void Dispose() => this.Kill();
}
