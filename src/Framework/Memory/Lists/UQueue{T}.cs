using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Memory;

/// <summary>First in, first out, for short queues: adding moves everything that waits.</summary>
public readonly struct UQueue<T>(int capacity, Allocator allocator) : IDisposable
    where T : unmanaged
{
    private readonly UList<T> m_list = new(capacity, allocator);

    public int Count => m_list.Count;

    /// <summary>The value at 0 came last.</summary>
    public ref T this[int index] => ref m_list[index];

    public void Enqueue(T value) => m_list.Insert(0, value);

    public T Dequeue() => m_list.RemoveLast();

    public bool TryDequeue(out T value)
    {
        bool hasValue = Count > 0;
        value = hasValue ? Dequeue() : default;
        return hasValue;
    }

    public T Peek() => m_list[Count - 1];

    public bool TryPeek(out T value)
    {
        bool hasValue = Count > 0;
        value = hasValue ? Peek() : default;
        return hasValue;
    }

    public void Clear() => m_list.Clear();

    /// <summary>Only logs when the queue has ended already.</summary>
    public void Dispose()
    {
        if (m_list.IsValid)
            m_list.Dispose();
        else
            EngineLog.Error($"Cannot dispose invalid UQueue<{typeof(T).FullName}>");
    }
}
