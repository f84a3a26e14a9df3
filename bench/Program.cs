using System.Diagnostics;
using System.Globalization;
using BenchmarkDotNet.Running;
using Tallbrook.Bench;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

const int WarmUpFrames = 60;
const double MeasuredSeconds = 5.0;
const string Usage = """
    bench sprites N S     draws N moving sprites of S pixels and prints milliseconds a frame
    bench code [FILTER]   measures pieces of the engine by themselves
    """;

switch (args)
{
    case ["sprites", string count, string pixels] when TryParse(count, out int countValue) && TryParse(pixels, out int pixelValue):
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{MeasureSprites(countValue, pixelValue):0.00}"));
        return 0;
    case ["code", .. string[] filter]:
        BenchmarkSwitcher.FromAssembly(typeof(FrameBenchmarks).Assembly).Run(["--filter", .. filter.DefaultIfEmpty("*")]);
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

static bool TryParse(string text, out int value) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value);

static double MeasureSprites(int count, int pixels)
{
    using SdlWindow window = new("Tallbrook bench", (720, 1280));
    using EngineHost host = new(new DesktopPlatform(window, Path.Combine(Path.GetTempPath(), "tallbrook-bench"), appVersion: "bench"));
    Camera camera = new SceneObject("camera").AddComponent<Camera>();
    camera.Background = Color.FromHex("#1b2a4a");
    new SceneObject("sprites").AddComponent<SpriteStorm>().Fill(count, pixels, camera);
    for (int i = 0; i < WarmUpFrames; i++)
        Draw();

    long start = Stopwatch.GetTimestamp();
    int frames = 0;
    for (; Stopwatch.GetElapsedTime(start).TotalSeconds < MeasuredSeconds; frames++)
        Draw();
    return Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;

    void Draw()
    {
        host.Step();
        window.Present();
    }
}
