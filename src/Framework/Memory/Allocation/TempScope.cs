namespace Tallbrook.Framework.Memory;

/// <summary>Frees the temporary allocations made since it began. Scopes end in the reverse order of their beginning.</summary>
public readonly struct TempScope : IDisposable
{
    internal TempScope(int id, List<MemoryHandle> handles)
    {
        Id = id;
        Handles = handles;
    }

    public int Id { get; }

    internal List<MemoryHandle> Handles { get; }

    public void Dispose() => UnmanagedMemory.EndTempScope(this);
}
