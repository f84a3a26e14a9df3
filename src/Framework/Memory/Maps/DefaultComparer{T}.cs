/*
 * Forwards equality and order to the runtime's default comparers and hashing to the value itself,
 * without any state.
 */
namespace Tallbrook.Framework.Memory;

/// <summary>The type's own order and equality.</summary>
public readonly struct DefaultComparer<T> : IEqualityComparer<T>, IComparer<T>
    where T : struct
{
    public bool Equals(T x, T y) => EqualityComparer<T>.Default.Equals(x, y);

    public int GetHashCode(T obj) => obj.GetHashCode();

    public int Compare(T x, T y) => Comparer<T>.Default.Compare(x, y);
}
