namespace Tallbrook.Engine.Platform;

/// <summary>Writes the log to the terminal, warnings and errors to its error stream.</summary>
public sealed class ConsoleLog(LogLevel lowest = LogLevel.Info) : ILogSink
{
    public void Write(in LogEntry entry)
    {
        if (entry.Level < lowest)
            return;
        try
        {
            (entry.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(entry.ToString());
        }
        catch (IOException)
        {
            // A closed terminal must not keep the game from saving.
        }
    }
}
