namespace Tallbrook.Engine.Platform;

/// <summary>
/// The engine's log. Messages are part of the program's behaviour: sinks write them to the console and to a file,
/// and tests read them.
/// </summary>
public static class EngineLog
{
    private static readonly Lock s_lock = new();
    private static ILogSink[] s_sinks = [];

    public static void AddSink(ILogSink sink)
    {
        lock (s_lock)
            s_sinks = [.. s_sinks, sink];
    }

    public static void RemoveSink(ILogSink sink)
    {
        lock (s_lock)
            s_sinks = [.. s_sinks.Where(s => s != sink)];
    }

    /// <param name="context">The object that the message is about, if there is one.</param>
    public static void Info(string message, object? context = null) =>
        Write(new LogEntry(LogLevel.Info, message, context));

    public static void Warning(string message, object? context = null) =>
        Write(new LogEntry(LogLevel.Warning, message, context));

    public static void Error(string message, object? context = null) =>
        Write(new LogEntry(LogLevel.Error, message, context));

    public static void Exception(Exception exception, object? context = null) =>
        Write(new LogEntry(LogLevel.Exception, exception.Message, context, exception));

    private static void Write(in LogEntry entry)
    {
        foreach (ILogSink sink in s_sinks)
            sink.Write(entry);
    }
}
