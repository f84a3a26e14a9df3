namespace Tallbrook.Framework.Async;

/// <summary>
/// Names one entry of a <see cref="PromiseSource"/> for as long as it is in use; afterwards the entry gets another
/// version.
/// </summary>
public readonly struct PromiseHandle(int id, int version) : IEquatable<PromiseHandle>, IComparable<PromiseHandle>
{
    public int Id { get; } = id;

    public int Version { get; } = version;

    /// <summary>False for the default handle only; whether the entry is still in use, its source tells.</summary>
    public bool IsValid { get; } = true;

    public static bool operator ==(PromiseHandle left, PromiseHandle right) => left.Equals(right);

    public static bool operator !=(PromiseHandle left, PromiseHandle right) => !left.Equals(right);

    public bool Equals(PromiseHandle other) => Id == other.Id && Version == other.Version;

    public override bool Equals(object? obj) => obj is PromiseHandle other && Equals(other);

    public override int GetHashCode() => Id;

    public int CompareTo(PromiseHandle other) => Id.CompareTo(other.Id);

    public override string ToString() => $"{{{nameof(PromiseHandle)} {Id}-{Version}}}";
}
