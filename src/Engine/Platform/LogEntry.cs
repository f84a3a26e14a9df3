namespace Tallbrook.Engine.Platform;

public readonly record struct LogEntry(LogLevel Level, string Message, object? Context = null, Exception? Exception = null)
{
    /// <summary>The message, or all that the exception tells.</summary>
    public string Text => Exception?.ToString() ?? Message;

    public override string ToString() => $"{Level}: {Text}{(Context is null ? "" : $" [{Context}]")}";
}
