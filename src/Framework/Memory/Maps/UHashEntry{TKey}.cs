namespace Tallbrook.Framework.Memory;

internal struct UHashEntry<TKey>
    where TKey : unmanaged
{
    /// <summary>The hash of an entry whose key was removed.</summary>
    public const int Removed = -1;

    public TKey Key;

    /// <summary>The key's hash without its sign.</summary>
    public int Hash;

    /// <summary>The next entry of the same bucket, or of the removed ones; -1 at a bucket's end.</summary>
    public int Next;
}
