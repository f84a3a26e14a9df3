namespace Tallbrook.Framework.Memory;

/// <summary>
/// Names one allocation for as long as it lives. A handle kept for longer is invalid, also when its place was given to
/// another allocation. The default handle names nothing.
/// </summary>
/// <param name="Value">The allocation's record, counted from 1.</param>
/// <param name="Version">How often that record had been released before.</param>
public readonly record struct MemoryHandle(int Value, uint Version)
{
    public bool IsValid => UnmanagedMemory.IsValid(this);

    public override string ToString() => $"MH({Value}, {Version})";
}
