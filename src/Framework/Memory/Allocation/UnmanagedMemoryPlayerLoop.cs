using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Memory;

/// <summary>Ends each frame's temporary memory in the next frame, before components update.</summary>
public static class UnmanagedMemoryPlayerLoop
{
    /// <summary>Called once when the game starts; nobody waits for it.</summary>
    public static async Promise Begin()
    {
        while (UnmanagedMemory.IsInitialized)
        {
            await Promise.Yield();
            try
            {
                UnmanagedMemory.Tick();
            }
            catch (Exception exception)
            {
                // The loop must go on, or temporary memory would pile up.
                EngineLog.Exception(exception);
            }
        }
    }
}
