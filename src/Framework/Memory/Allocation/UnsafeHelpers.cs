namespace Tallbrook.Framework.Memory;

/// <summary>For inner loops: nothing is checked.</summary>
internal static unsafe class UnsafeHelpers
{
    public static void MemCpyFast(void* dst, void* src, int len)
    {
        if (len > 0)
            UUtility.f_memcpy(dst, src, len);
    }

    public static void MemClearFast(void* mem, int len)
    {
        if (len > 0)
            UUtility.f_memclear(mem, len);
    }

    /// <summary>Whether the bytes are equal.</summary>
    public static bool MemCmpFast(void* ptr1, void* ptr2, int length) => length < 1 || UUtility.MemEquals(ptr1, ptr2, length);

    /// <inheritdoc cref="MemCmpFast(void*, void*, int)"/>
    public static bool MemCmpFast<T>(T* a, T* b)
        where T : unmanaged => MemCmpFast(a, b, sizeof(T));
}
