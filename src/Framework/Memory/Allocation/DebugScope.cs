namespace Tallbrook.Framework.Memory;

/// <summary>Marks a stretch of code whose allocations are of interest. No build records them, so it does nothing.</summary>
public readonly struct DebugScope : IDisposable
{
    public void Dispose() => UnmanagedMemory.EndDebugScope();
}
