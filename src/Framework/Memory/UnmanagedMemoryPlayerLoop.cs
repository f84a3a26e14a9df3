using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Memory;

/// <summary>Ends each frame's temporary memory in the next frame, before components update.</summary>
public static class UnmanagedMemoryPlayerLoop
{
    private static bool s_isRunning;

    /// <summary>Called when the game starts. Like every wait on frames it goes on under a later engine.</summary>
    public static async Promise Begin()
    {
        if (s_isRunning)
            return;
        s_isRunning = true;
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

        s_isRunning = false;
    }
}
