using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Memory;

internal unsafe struct UHashMapMemoryLayout<TKey, TValue, TComparer>(int capacity) : IMemoryLayout<UHashMapMemoryLayout<TKey, TValue, TComparer>>
    where TKey : unmanaged
    where TValue : unmanaged
    where TComparer : unmanaged, IEqualityComparer<TKey>
{
    public L_Value<UHashMapFixedData<TComparer>> Fixed;

    /// <summary>The first entry of each bucket, counted from 1.</summary>
    public L_Array Buckets = L_Array.OfType<int>(HashExtensions.GetLargerPrimeSize((int)MathF.Ceiling(capacity * 1.5f)));
    public L_Array Entries = L_Array.OfType<UHashEntry<TKey>>(capacity);
    public L_Array Values = L_Array.OfType<TValue>(capacity);

    public void PopulateBuilder(ref MemoryBuilder builder)
    {
        builder.Add(ref Fixed);
        builder.Add(ref Buckets);
        builder.Add(ref Entries);
        builder.Add(ref Values);
    }

    /// <summary>Adds the keys anew, since they belong to other buckets there, and closes the gaps of removed ones.</summary>
    public readonly void CopyTo(in UHashMapMemoryLayout<TKey, TValue, TComparer> newLayout, byte* newMemory, byte* memory) =>
        new UHashMapData<TKey, TValue, TComparer>(newMemory).AddAll(new UHashMapData<TKey, TValue, TComparer>(memory));

    public readonly long GetTotalSize() => Values.Offset + Values.Size;
}
