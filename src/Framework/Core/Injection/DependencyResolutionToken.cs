namespace Tallbrook.Framework.Core;

/// <summary>A key under which <see cref="DI"/> holds one object; made by <see cref="DI.GenerateToken"/>.</summary>
public readonly struct DependencyResolutionToken : IEquatable<DependencyResolutionToken>, IComparable<DependencyResolutionToken>
{
    private readonly int m_guid;

    internal DependencyResolutionToken(int guid)
    {
        m_guid = guid;
        IsValid = true;
    }

    public bool IsValid { get; }

    public bool Equals(DependencyResolutionToken other) => m_guid == other.m_guid;

    public override bool Equals(object? obj) => obj is DependencyResolutionToken other && Equals(other);

    public override int GetHashCode() => m_guid;

    /// <summary>0 for the same token and 1 for any other: this is no order.</summary>
    public int CompareTo(DependencyResolutionToken other) => Equals(other) ? 0 : 1;
}
