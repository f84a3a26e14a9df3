using System.Diagnostics;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>A handle was used after its allocation ended.</summary>
public sealed class UnmanagedMemoryException(string message) : Exception(message)
{
    /// <summary>Whether any of the bytes isn't zero.</summary>
    internal static unsafe bool CheckIfNotZeroed(void* alignedStart, int size) =>
        size > 0 && new ReadOnlySpan<byte>(alignedStart, size).ContainsAnyExcept((byte)0);

    /// <summary>
    /// Reports the first byte that is not zero. Debug builds clear what is freed and check it when it is handed out
    /// again, which finds writes through stale addresses.
    /// </summary>
    [Conditional("DEBUG")]
    internal static unsafe void ThrowIfNotZeroed(void* alignedStart, int size)
    {
        int offset = new ReadOnlySpan<byte>(alignedStart, size).IndexOfAnyExcept((byte)0);
        if (offset >= 0)
        {
            EngineLog.Exception(new UnmanagedMemoryException(
                $"Unmanaged memory is not zeroed. This means non allocated memory is being used. Size: {size}, Offset: {offset}"));
        }
    }
}
