using System.Diagnostics;
using Tallbrook.Engine.Graphics.Gl;
using Tallbrook.Engine.Platform;
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>
/// Tells whether a game that is never closed grows. Now and then a frame is really drawn: only then does the driver take what it needs for
/// drawing, and let go of pictures that were deleted.
/// </summary>
internal static class MemoryBench
{
    private const int LevelsBetweenFigures = 30;
    private const int FramesBetweenPictures = 60;

    public static void Run(int lastLevel)
    {
        using SdlWindow window = new("Tallbrook bench", (720, 1280));
        using GlDevice device = new(window.GetProcAddress);
        Shutter shutter = new(device);
        using PlayerLife life = new(seed: 1, Temper.Thrifty, LifeBench.Machine with { CreateDevice = () => shutter }) { ClosesWindow = false };
        life.Player.Stepped += _ =>
        {
            if (shutter.IsOpen)
                window.Present(refreshesPerFrame: 0);
            shutter.IsOpen = life.Player.Host.Clock.FrameCount % FramesBetweenPictures == 0;
        };
        for (int level = LevelsBetweenFigures; level <= lastLevel; level += LevelsBetweenFigures)
        {
            life.LiveThrough(level);
            // The driver lets go of deleted pictures in the next frame that is drawn.
            shutter.IsOpen = true;
            life.Player.Step();
            double heap = GC.GetTotalMemory(forceFullCollection: true) / 1048576.0;
            long process = Environment.WorkingSet >> 20;
            Console.WriteLine($"{process} MB in the process, {heap:0.0} MB of them in objects, after {life.Figures.Wins} levels");
        }

        Console.WriteLine($"{Process.GetCurrentProcess().PeakWorkingSet64 >> 20} MB in the process at most");
    }
}
