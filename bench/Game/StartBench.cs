/*
 * Times a real start in two stages. Run first lives a player's past into a temporary folder, then
 * has another process do the measuring on that folder, so that nothing is warm from the first
 * stage. There RunPart opens the window, binds the services, starts the game and calls Measure,
 * which steps the host through first picture, home and board. These stages build on one another
 * and can't be reordered.
 */
using System.Diagnostics;
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.LocalServices;
using Tallbrook.Player;
using Tallbrook.Ui;

namespace Tallbrook.Bench;

/// <summary>Measures in a window and in real time how long a returning player waits, and what home and board cost with their drawing.</summary>
internal sealed class StartBench(SdlWindow window, EngineHost host)
{
    public const string PartCommand = "start-part";

    private const int PastLevels = 19;
    private const int MeasuredFrames = 240;

    /// <summary>
    /// Counts from the start of the process, so loading the runtime is included.
    /// </summary>
    private static double SecondsOfProcess => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    /// <summary>Gives the player a past, and measures in a process that has compiled and loaded nothing yet.</summary>
    public static bool Run()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("tallbrook-");
        // The past begins 30 days ago, so that the player comes back to a game he has left for a
        // while.
        Machine machine = LifeBench.Machine with { DataFolder = folder.FullName, Date = DateTimeOffset.UtcNow.AddDays(-30) };
        // The life must be disposed before the other process opens the same folder.
        using (PlayerLife life = new(seed: 1, Temper.Thrifty, machine))
            life.LiveThrough(PastLevels);
        bool isWell = OtherProcesses.Run([[PartCommand, folder.FullName]]) == 0;
        folder.Delete(recursive: true);
        return isWell;
    }

    public static void RunPart(string folder)
    {
        using SdlWindow window = new("Tallbrook bench", (720, 1280));
        using EngineHost host = new(new DesktopPlatform(window, folder, appVersion: "0.0"));
        // Both bindings are made before the game starts, so that it finds them from its first step
        // on.
        LocalDevice.Bind(host);
        StandIns.Bind(host);
        TallbrookGame.Start(host);
        new StartBench(window, host).Measure();
    }

    private void Measure()
    {
        PlayUntil(() => host.Clock.FrameCount > 0);
        Console.WriteLine($"{SecondsOfProcess:0.00} s from the start to the first picture");
        PlayUntil(static () => ScenePrefabManager.IsEnabled(GameScenes.Main) && !Screen.Shown.Contains("Splash") && Screen.Buttons.Any());
        Console.WriteLine($"{SecondsOfProcess:0.00} s from the start to a home screen that takes clicks");
        PrintFrameTime("at home");

        // The level with the most enabled cells; of equals, the first.
        LevelV2 fullest = ShippedLevels.All.MaxBy(static level => level.Shape!.Count(static entry => entry == LevelShapeEntry.Enabled))!;
        double start = SecondsOfProcess;
        LevelUtility.StartLevel(fullest, GameSessionTriggerType.PlayTest);
        PlayUntil(static () => GameSession.Current is { IsInitialized: true } && !LoadingScreen.Instance.IsUp);
        Console.WriteLine($"{SecondsOfProcess - start:0.00} s from the home screen to the board");
        PrintFrameTime("on a full board");
        // Shifting by 20 bits divides by 1,048,576, so 300,000,000 bytes print as 286.
        Console.WriteLine($"{Environment.WorkingSet >> 20} MB in the process");
    }

    /// <summary>
    /// Checks the condition before each step, so one that already holds costs no frame. It also
    /// returns when WaitForFrame gives false, with the condition still unmet.
    /// </summary>
    private void PlayUntil(Func<bool> condition)
    {
        while (host.Platform.WaitForFrame(host) && !condition())
            host.Step();
    }

    private void PrintFrameTime(string where)
    {
        // Steps without WaitForFrame and presents with no refresh to wait for, so that the work is
        // timed and not the display's rhythm.
        double[] milliseconds = new double[MeasuredFrames];
        for (int i = 0; i < milliseconds.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            host.Step();
            window.Present(refreshesPerFrame: 0);
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Console.WriteLine($"{milliseconds.Order().ElementAt(MeasuredFrames / 2):0.0} ms a drawn frame {where}, median");
    }
}
