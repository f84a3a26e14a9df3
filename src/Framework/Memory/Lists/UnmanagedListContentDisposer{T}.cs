namespace Tallbrook.Framework.Memory;

/// <summary>For a using statement around a list of containers: disposes them, then the list.</summary>
public readonly struct UnmanagedListContentDisposer<T>(UList<T> list) : IDisposable
    where T : unmanaged, IDisposable
{
    public void Dispose() => list.DisposeWithContent();
}
