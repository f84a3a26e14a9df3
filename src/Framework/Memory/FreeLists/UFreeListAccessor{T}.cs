using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>Names one value of a free list for as long as it is there.</summary>
public readonly struct UFreeListAccessor<T>(UFreeList<T> list, int index, int version) : IDisposable
    where T : unmanaged
{
    public readonly int Index = index;
    public readonly int Version = version;
    public readonly UFreeList<T> List = list;

    public bool IsValid => List.IsValid && List.IsEntryValid(Index, Version);

    public ref T Value => ref List[Index, Version];

    /// <summary>Removes the value if it is still there.</summary>
    public void TryFree()
    {
        if (IsValid)
            List.RemoveAt(Index);
    }

    /// <summary>Removes the value, which must still be there.</summary>
    public void Dispose()
    {
        if (IsValid)
            List.RemoveAt(Index);
        else
            EngineLog.Error($"UFLAccessor<{typeof(T).FullName}> is invalid.");
    }

    public override string ToString() => $"UFLAccessor<{typeof(T)}>(Index: {Index}, Version: {Version})";
}
