using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>
/// Raw memory helpers. Copies and fills log bad arguments and touch nothing, aligning throws. Copied ranges may overlap.
/// </summary>
internal static unsafe class UUtility
{
    public static void MemClear(void* ptr, long size)
    {
        if (ptr is null || size <= 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(size), $"MemClear | Null pointer or negative size: {size}"));
        else
            NativeMemory.Clear(ptr, (nuint)size);
    }

    public static void MemClearT<T>(T* ptr, int count)
        where T : unmanaged
    {
        if (ptr is null || count <= 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(count), $"MemClearT | Null pointer or negative count: {count}"));
        else
            new Span<T>(ptr, count).Clear();
    }

    public static void MemSetT<T>(T* ptr, int count, T value)
        where T : unmanaged
    {
        if (ptr is null || count <= 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(count), $"MemSetT | Null pointer or negative count: {count}"));
        else
            new Span<T>(ptr, count).Fill(value);
    }

    public static void MemCpy(void* dst, void* src, long size)
    {
        if (src is null)
            EngineLog.Exception(new ArgumentNullException(nameof(src), "MemCpy | Source pointer is null"));
        else if (dst is null)
            EngineLog.Exception(new ArgumentNullException(nameof(dst), "MemCpy | Destination pointer is null"));
        else if (size < 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(size), $"MemCpy | Size cannot be negative: {size}"));
        else
            Buffer.MemoryCopy(src, dst, size, size);
    }

    public static void MemCpyT<T>(T* dst, T* src, int count)
        where T : unmanaged
    {
        if (src is null)
            EngineLog.Exception(new ArgumentNullException(nameof(src), "MemCpyT | Source pointer is null"));
        else if (dst is null)
            EngineLog.Exception(new ArgumentNullException(nameof(dst), "MemCpyT | Destination pointer is null"));
        else if (count < 0)
            EngineLog.Exception(new ArgumentOutOfRangeException(nameof(count), $"MemCpyT | Count cannot be negative: {count}"));
        else
            new Span<T>(src, count).CopyTo(new Span<T>(dst, count));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static int AlignOf<T>()
        where T : unmanaged => AlignOfHelper<T>.Align;

    /// <summary>The next multiple of a power of two.</summary>
    public static long Align(long val, int alignment) => (val + alignment - 1) & -alignment;

    /// <summary>
    /// The first multiple of a power of two that leaves at least <paramref name="padding"/> times the alignment free
    /// before it.
    /// </summary>
    public static void* Align(void* ptr, int alignment, int padding = 0)
    {
        if (ptr is null)
            throw new ArgumentNullException(nameof(ptr), "Align | Pointer is null.");
        if (alignment <= 0)
            throw new ArgumentOutOfRangeException(nameof(alignment), "Alignment must be greater than 0.");
        return (void*)(((nint)ptr + ((nint)alignment * (padding + 1)) - 1) & -alignment);
    }
}
