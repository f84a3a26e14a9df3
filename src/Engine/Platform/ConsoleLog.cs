using System.Collections.Concurrent;

namespace Tallbrook.Engine.Platform;

/// <summary>Writes the log to the terminal, warnings and errors to its error stream.</summary>
/// <param name="lowest">A terminal without the engine's chatter is a player's.</param>
public sealed class ConsoleLog(LogLevel lowest = LogLevel.Info) : ILogSink
{
    private readonly ConcurrentDictionary<int, Exception> m_knownTroubles = [];

    public void Write(in LogEntry entry)
    {
        if (entry.Level < lowest)
            return;
        string text = entry.ToString();

        // A full disk fails every second. A player needs one line of it, once; the log's file has the rest.
        if (lowest > LogLevel.Info && entry.Exception?.GetBaseException() is { } cause and (IOException or UnauthorizedAccessException))
        {
            if (!m_knownTroubles.TryAdd(cause.HResult, cause))
                return;
            text = $"{entry.Level}: {cause.Message}";
        }

        try
        {
            (entry.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine(text);
        }
        catch (IOException)
        {
            // A closed terminal must not keep the game from saving.
        }
    }
}
