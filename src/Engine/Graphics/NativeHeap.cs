using System.Runtime.InteropServices;

namespace Tallbrook.Engine.Graphics;

/// <summary>The heap of the C library, on which software drivers keep their textures. That of GNU holds on to what was freed, unless it is told.</summary>
internal static unsafe class NativeHeap
{
    /// <summary>
    /// Lets large blocks go as soon as they are freed, and threads share one heap: what is free in their own helps nobody else.
    /// </summary>
    public static void KeepLargeBlocksApart()
    {
        const int TrimThreshold = -1;
        const int MapThreshold = -3;
        const int MostHeaps = -8;
        if (!TryFind("mallopt", out nint address))
            return;
        var setOption = (delegate* unmanaged<int, int, int>)address;
        setOption(MapThreshold, 512 << 10);
        setOption(TrimThreshold, 8 << 20);
        setOption(MostHeaps, 1);
    }

    /// <summary>Also what lies between blocks that are in use. That takes a few milliseconds.</summary>
    public static void GiveBackFreeMemory()
    {
        if (TryFind("malloc_trim", out nint address))
            ((delegate* unmanaged<nuint, int>)address)(0);
    }

    private static bool TryFind(string function, out nint address) =>
        NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out address);
}
