/*
 * Times whole frames of moving sprites in a real window, from the host's step to the presented
 * picture. Run sets up a camera and a SpriteStorm, lets WarmUpFrames pass untimed, then repeats
 * Step for MeasuredSeconds and prints the mean.
 */
using System.Diagnostics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Bench;

/// <summary>Draws moving sprites in a window.</summary>
internal static class SpriteBench
{
    private const int WarmUpFrames = 60;
    private const double MeasuredSeconds = 5.0;

    public static void Run(int count, int pixels)
    {
        using SdlWindow window = new("Tallbrook bench", (720, 1280));
        string dataFolder = Path.Combine(Path.GetTempPath(), "tallbrook-bench");
        using EngineHost host = new(new DesktopPlatform(window, dataFolder, appVersion: "bench"));
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Background = Color.FromHex("#1b2a4a");
        new SceneObject("sprites").AddComponent<SpriteStorm>().Fill(count, pixels, camera);

        for (int i = 0; i < WarmUpFrames; i++)
            Step(host, window);
        long start = Stopwatch.GetTimestamp();
        int frames = 0;
        for (; Stopwatch.GetElapsedTime(start).TotalSeconds < MeasuredSeconds; frames++)
            Step(host, window);
        // The clock is read again after the last whole frame, so the frame that runs past the
        // limit counts in the time as well as in the number.
        double frameMs = Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;
        Console.WriteLine($"{frameMs:0.00} ms a frame for {count} sprites of {pixels} pixels");
    }

    private static void Step(EngineHost host, SdlWindow window)
    {
        host.Step();
        window.Present();
    }
}
