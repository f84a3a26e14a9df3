/*
 * Wraps a list so that a using statement disposes its elements too.
 */
namespace Tallbrook.Framework.Memory;

public static class UnmanagedContentDisposerExtensions
{
    public static UnmanagedListContentDisposer<T> GetContentDisposer<T>(this UList<T> list)
        where T : unmanaged, IDisposable => new(list);
}
