using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Xunit.Sdk;

namespace Tallbrook.Engine.Tests;

/// <summary>A host on stepped time that collects the log. Entries of errors that a test doesn't take fail it.</summary>
public sealed partial class HeadlessHost : IDisposable, ILogSink
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tallbrook-");

    /// <summary>What is found on leaving a test would hide what failed in it, so that stands in its output.</summary>
    static HeadlessHost() => AppDomain.CurrentDomain.FirstChanceException += static (_, e) =>
    {
        if (e.Exception is IAssertionException)
            TestContext.Current.TestOutputHelper?.WriteLine(e.Exception.Message);
    };

    public HeadlessHost()
    {
        EngineLog.AddSink(this);
        Platform = new HeadlessPlatform(m_folder.FullName);
        Host = new EngineHost(Platform);
        OnStarted();
    }

    public SteppedTime Time => Platform.Time;

    public HeadlessPlatform Platform { get; }

    public EngineHost Host { get; }

    public List<LogEntry> Log { get; } = [];

    public void Step(int frames = 1, double seconds = 1 / 60.0)
    {
        for (int i = 0; i < frames; i++)
        {
            Time.Advance(seconds);
            Host.Step();
        }
    }

    /// <summary>Takes the errors logged so far, and what else is at least so serious.</summary>
    public List<LogEntry> TakeErrors(LogLevel lowest = LogLevel.Error)
    {
        List<LogEntry> errors = [.. Log.Where(e => e.Level >= lowest)];
        Log.Clear();
        return errors;
    }

    public void Write(in LogEntry entry)
    {
        lock (Log)
            Log.Add(entry);
    }

    public void Dispose()
    {
        Host.Dispose();
        EngineLog.RemoveSink(this);
        m_folder.Delete(recursive: true);
        Assert.Empty(TakeErrors());
    }

    /// <summary>Where the tests of what stands on the engine start that too.</summary>
    partial void OnStarted();
}
