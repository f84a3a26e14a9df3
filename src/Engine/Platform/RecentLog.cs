namespace Tallbrook.Engine.Platform;

/// <summary>Keeps the newest log entries for whoever wants to show or send them.</summary>
public sealed class RecentLog(int capacity) : ILogSink
{
    private readonly Queue<LogEntry> m_entries = new(capacity);

    /// <summary>A copy, the oldest entry first.</summary>
    public LogEntry[] Entries
    {
        get
        {
            lock (m_entries)
                return [.. m_entries];
        }
    }

    public void Write(in LogEntry entry)
    {
        lock (m_entries)
        {
            if (m_entries.Count == capacity)
                m_entries.Dequeue();
            m_entries.Enqueue(entry);
        }
    }
}
