namespace Tallbrook.Framework.Memory;

/// <summary>What list algorithms need of a container.</summary>
public interface IUnmanagedIndexable<T> : IUnmanagedIndexable
    where T : unmanaged
{
    ref T this[int index] { get; }

    Span<T> AsSpan();
}
