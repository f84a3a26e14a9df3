using Tallbrook.Engine.Platform;

namespace Tallbrook.Desktop;

/// <summary>Keeps what is logged while the platform starts; the log's file needs the engine's clock.</summary>
internal sealed class EarlyLog : ILogSink
{
    private readonly List<LogEntry> m_entries = [];

    public void Write(in LogEntry entry) => m_entries.Add(entry);

    public void GiveWayTo(ILogSink sink)
    {
        EngineLog.RemoveSink(this);
        foreach (LogEntry entry in m_entries)
            sink.Write(entry);
        EngineLog.AddSink(sink);
    }
}
