namespace Tallbrook.Engine.Platform;

/// <summary>Writes the log to the terminal, warnings and errors to its error stream.</summary>
public sealed class ConsoleLog : ILogSink
{
    public void Write(in LogEntry entry) =>
        (entry.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(entry.ToString());
}
