/*
 * Releases or sorts a whole unmanaged array in one call. Both disposing methods pass a span of the
 * elements to DisposeContent before they free the array, because the elements live in its memory.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

public static class UnmanagedArrayExtensions
{
    /// <summary>Disposes the elements, then the array. An element that fails is logged and skipped.</summary>
    public static void DisposeWithContent<T>(this UArray<T> arr)
        where T : unmanaged, IDisposable
    {
        DisposeContent(arr.AsSpan());
        arr.Dispose();
    }

    /// <inheritdoc cref="DisposeWithContent{T}(UArray{T})"/>
    public static void DisposeWithContent<T>(this ref UnsafeArray<T> arr)
        where T : unmanaged, IDisposable
    {
        // AsSpan throws on an array without elements, so the element pass is skipped then; the
        // array itself is disposed either way.
        if (arr.IsValid)
            DisposeContent(arr.AsSpan());
        arr.Dispose();
    }

    /// <summary>Sorts by the elements' own order.</summary>
    public static void Sort<T>(this UArray<T> arr)
        where T : unmanaged => arr.AsSpan().Sort();

    private static void DisposeContent<T>(Span<T> elements)
        where T : unmanaged, IDisposable
    {
        for (int i = 0; i < elements.Length; i++)
        {
            // Caught inside the loop, so a failure at index 2 still lets index 3 and the array's
            // memory be released.
            try
            {
                elements[i].Dispose();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new InvalidOperationException($"Failed to dispose element at index {i}", exception));
            }
        }
    }
}
