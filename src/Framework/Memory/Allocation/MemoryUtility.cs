namespace Tallbrook.Framework.Memory;

public static class MemoryUtility
{
    public static UMemory AsTypeless<T>(this UMemory<T> memory)
        where T : unmanaged => memory.AsTypeless();

    /// <summary>Sorts the first <paramref name="count"/> elements.</summary>
    public static void Sort<T, TComparer>(UMemory<T> memory, int count, TComparer comparer)
        where T : unmanaged
        where TComparer : struct, IComparer<T>
    {
        memory.ThrowIfInvalid();
        memory.ThrowIfOutOfRange(count - 1);
        SpanExtensions.Sort(memory.AsSpan()[..count], comparer);
    }
}
