using System.Diagnostics;
using System.Globalization;
using Tallbrook.Bench;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

const int WarmUpFrames = 60;
const double MeasuredSeconds = 5.0;

if (args is not ["sprites", string countText, string pixelText]
    || !int.TryParse(countText, CultureInfo.InvariantCulture, out int count)
    || !int.TryParse(pixelText, CultureInfo.InvariantCulture, out int pixels))
{
    Console.Error.WriteLine("Usage: bench sprites N S    draws N sprites of S pixels and prints milliseconds a frame");
    return 2;
}

using SdlWindow window = new("Tallbrook bench", (720, 1280));
string dataFolder = Path.Combine(Path.GetTempPath(), "tallbrook-bench");
using EngineHost host = new(new DesktopPlatform(window, dataFolder, appVersion: "bench"));
Camera camera = new SceneObject("camera").AddComponent<Camera>();
camera.Background = Color.FromHex("#1b2a4a");
new SceneObject("sprites").AddComponent<SpriteStorm>().Fill(count, pixels, camera);

Run(WarmUpFrames);
long start = Stopwatch.GetTimestamp();
int frames = 0;
for (; Stopwatch.GetElapsedTime(start).TotalSeconds < MeasuredSeconds; frames++)
    Run(1);
double frameMs = Stopwatch.GetElapsedTime(start).TotalMilliseconds / frames;
Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{frameMs:0.00} ms a frame for {count} sprites of {pixels} pixels"));
return 0;

void Run(int frameCount)
{
    for (int i = 0; i < frameCount; i++)
    {
        host.Step();
        window.Present();
    }
}
