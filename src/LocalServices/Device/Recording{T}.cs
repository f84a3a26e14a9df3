namespace Tallbrook.LocalServices;

/// <summary>The newest of what a stand-in was asked to do. Any thread may add to it.</summary>
public sealed class Recording<T>
{
    private const int Capacity = 256;

    private readonly Queue<T> m_entries = new(Capacity);

    public void Add(T entry)
    {
        lock (m_entries)
        {
            if (m_entries.Count == Capacity)
                m_entries.Dequeue();
            m_entries.Enqueue(entry);
        }
    }

    /// <summary>The oldest comes first.</summary>
    public T[] ToArray()
    {
        lock (m_entries)
            return [.. m_entries];
    }
}
