/*
 * Starts the game as the command line asks and runs its frames until the platform ends them. Main
 * parses the options and turns expected failures into a message and exit code 1; Play does the
 * rest. It takes the data folder, then sets up logs, window, platform, host and services, each of
 * which needs some of those before it, and enters the loop. The using declarations are undone in
 * reverse order, so the host is gone before the signals, the window and the folder's lock.
 */
using Tallbrook.Analytics;
using Tallbrook.App;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Gallery;
using Tallbrook.LocalServices;
using Tallbrook.Platform;

namespace Tallbrook.Desktop;

internal static class Program
{
    private const string AppName = "Tallbrook";

    private static string AppVersion => typeof(Program).Assembly.GetName().Version!.ToString(3);

    private static int Main(string[] arguments)
    {
        try
        {
            StartOptions options = StartOptions.Parse(arguments);
            if (options.WantsHelp)
                Console.WriteLine(StartOptions.Help);
            else
                Play(options);
            return 0;
        }
        catch (Exception exception) when (exception is FormatException or StartException or DisplayException)
        {
            Console.Error.WriteLine(exception.Message);
            // Who starts the game with options reads what it writes, unless Windows gives it no place to write to; a player only sees windows.
            if (arguments.Length == 0 || Console.OpenStandardError() == Stream.Null)
                SdlWindow.ShowError(AppName, exception.Message);
            return 1;
        }
    }

    private static void Play(StartOptions options)
    {
        // The lock on this folder is taken first and let go last, so another game can't have the
        // folder while the host or the log is still open.
        string dataFolder = options.DataFolder ?? DesktopPlatform.DefaultDataFolder(AppName);
        using IDisposable dataLock = DataFolderLock.Take(dataFolder);
        EarlyLog earlyLog = new();
        // What the game's services tell each other reads as if data left the machine. The log's file has it too.
        EngineLog.AddSink(new ConsoleLog(options.IsDeveloper ? LogLevel.Info : LogLevel.Warning));
        EngineLog.AddSink(earlyLog);
        using SdlWindow? window = options.IsHeadless ? null : new SdlWindow(AppName, options.Size);
        string installer = options.IsDeveloper ? ApplicationUtility.SystemInstallerName : "";
        IPlatform platform = window is null
            ? new HeadlessPlatform(dataFolder) { Time = new SteppedTime(new SteppedTime().GetUtcNow() + options.ClockShift), InstallerName = installer }
            : new DesktopPlatform(window, dataFolder, AppVersion) { Time = new ShiftedTime(options.ClockShift), InstallerName = installer };
        using QuitSignals signals = new(platform);

        using EngineHost host = new(platform);
        using FileLog log = new(Path.Combine(platform.DataFolder, "log.txt"), host.Clock);
        // Passes on the entries held so far before new ones arrive, which keeps the log's file in
        // order.
        earlyLog.GiveWayTo(log);
        // Comes before the services are bound, so that an exception while they start still gets
        // into the log.
        AppDomain.CurrentDomain.UnhandledException += static (_, e) =>
            EngineLog.Exception(new InvalidOperationException("Unhandled exception", (Exception)e.ExceptionObject));
        if (window is not null)
            host.Audio.OpenDevice();
        LocalDevice.Bind(host);
        if (options.AllowsLan)
            DI.Bind(new MessagingSettings());
        LocalCloud cloud = StandIns.Bind(host, options.Link);
        cloud.IsOffline = options.IsOffline;
        cloud.AllowsUserOverride = options.IsDeveloper;
        // The handler resolves the reporter through DI, so it is added after the binding. Any
        // reporter other than CrashNotes is passed over.
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => (DI.Resolve<ICrashReporter>() as CrashNotes)?.Report((Exception)e.ExceptionObject);
        if (options.Scene is null)
            TallbrookGame.Start(host);
        else
            GalleryPages.Open(host, options.Scene);
        if (options.CollectorHost is not null)
            AnalyticsManager.Instance.CollectorHost = options.CollectorHost;
        Initializer.PlayTestLevel = options.PlayTestLevel;
        if (options.Level is { } level)
            LevelUtility.JumpTo(level);

        while (platform.WaitForFrame(host))
        {
            // Comes before the step, so that the pointer actions are there for the frame about to
            // run.
            options.Actions?.Play(host);
            host.Step();
            // Without --quit-after the limit is infinity, so this holds in every frame and nothing
            // below is reached.
            if (host.Clock.RealTimeSinceStart < options.QuitAfterSeconds)
                continue;
            // A canvas is empty until all that it shows has been read.
            if (options.PictureFile is not null && !host.Display.FinishPreparing().IsCompleted)
                continue;
            if (options.PictureFile is not null)
                SavePicture(host, options.PictureFile);
            // Doesn't leave the loop by itself; that happens when WaitForFrame returns false.
            platform.Quit();
        }
    }

    private static void SavePicture(EngineHost host, string path)
    {
        try
        {
            PngFile.Write(path, (int)host.View.WindowSize.X, (int)host.View.WindowSize.Y, host.Display.Device.Read(null));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Main catches a StartException and shows its message, but it wouldn't catch the bare
            // IOException.
            throw new StartException($"The picture can't be saved: {exception.Message}", exception);
        }
    }
}
