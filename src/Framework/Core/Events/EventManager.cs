using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>
/// An event bus. A handler hears the events of one type on one channel, in ascending priority and, among equals, the
/// newest registration first. Whoever is registered when a send begins is called, also if removed meanwhile, unless the
/// whole bus is cleared. Handlers may send, add and remove. Main thread only.
/// </summary>
public sealed class EventManager(int capacity) : IDisposable
{
    private const int BroadcastChannel = -1;

    /// <summary>Nested sends after which an event without a record is refused.</summary>
    private const int MaxCallDepth = 15;

    private readonly Stack<List<Listener>> m_spareLists = new();
    private Dictionary<Address, List<Listener>>? m_listeners = new(capacity);

    /// <summary>The handlers of all running sends, one send after the other.</summary>
    private IEventHandlerBase?[] m_snapshots = new IEventHandlerBase?[64];
    private int m_snapshotEnd;
    private int m_callDepth;

    public EventManager()
        : this(256)
    {
    }

    /// <summary>The bus of screens and services. A running level has one of its own.</summary>
    public static EventManager Global => DI.Resolve<EventManager>();

    /// <summary>How many registrations there are.</summary>
    public int Count { get; private set; }

    private Dictionary<Address, List<Listener>> Listeners =>
        m_listeners ?? throw new InvalidOperationException("EventManager is not initialized");

    public void AddListener(IEventHandler handler, Priority priority = Priority.Normal, int channel = BroadcastChannel) =>
        Add(handler, new Address(channel, typeof(VoidEvent)), priority);

    /// <summary>A handler that is registered already is reported and keeps its place.</summary>
    public void AddListener<T>(IEventHandler<T> handler, Priority priority = Priority.Normal, int channel = BroadcastChannel)
        where T : IEvent => Add(handler, new Address(channel, typeof(T)), priority);

    public void RemoveListener(IEventHandler handler, int channel = BroadcastChannel) => Remove(handler, new Address(channel, typeof(VoidEvent)));

    public void RemoveListener<T>(IEventHandler<T> handler, int channel = BroadcastChannel)
        where T : IEvent => Remove(handler, new Address(channel, typeof(T)));

    /// <summary>Removes the handlers of all event types on the channel.</summary>
    public void RemoveChannelListeners(int channel)
    {
        foreach ((Address address, List<Listener> list) in Listeners)
        {
            if (address.Channel == channel)
                Drop(address, list);
        }
    }

    /// <summary>Sends a copy, so the sender sees nothing of what handlers write.</summary>
    /// <inheritdoc cref="SendEvent{T}(ref T, int)"/>
    public int SendEvent<T>(T evt, int channel = BroadcastChannel)
        where T : IEvent => SendEvent(ref evt, channel);

    /// <summary>Calls the handlers one after the other until one consumes the event. Their failures are logged.</summary>
    /// <returns>How many handlers were registered, whether or not all were called.</returns>
    public int SendEvent<T>(ref T evt, int channel = BroadcastChannel)
        where T : IEvent
    {
        int first = m_snapshotEnd;
        int count = TakeSnapshot(new Address(channel, typeof(T)));
        if (count == 0)
            return 0;
        m_callDepth++;
        for (int i = 0; i < count; i++)
        {
            if (m_snapshots[first + i] is not { } handler)
                break;
            try
            {
                // Handlers that send in a circle must not end the program.
                if (m_callDepth > 1)
                    RuntimeHelpers.EnsureSufficientExecutionStack();
                ((IEventHandler<T>)handler).OnEventReceived(ref evt);
                if (evt.IsConsumed)
                    break;
            }
            catch (Exception exception)
            {
                LogFailure(exception, typeof(T), handler, i);
            }
        }

        m_callDepth--;
        ReleaseSnapshot(first);
        return count;
    }

    /// <summary>Calls the handlers that wait for no record. Nobody can consume such an event.</summary>
    /// <exception cref="InvalidOperationException">Too many sends are running inside each other.</exception>
    public void SendEvent(int channel = BroadcastChannel)
    {
        if (m_callDepth >= MaxCallDepth)
            throw new InvalidOperationException($"EventManager depth overflow ({m_callDepth})");
        int first = m_snapshotEnd;
        int count = TakeSnapshot(new Address(channel, typeof(VoidEvent)));
        m_callDepth++;
        for (int i = 0; i < count; i++)
        {
            try
            {
                (m_snapshots[first + i] as IEventHandler)?.OnEventReceived();
            }
            catch (Exception exception)
            {
                Log.Exception(new InvalidOperationException("Exception in event handler of typeless event", exception));
            }
        }

        m_callDepth--;
        ReleaseSnapshot(first);
    }

    /// <summary>Removes every handler and ends the running sends; the bus stays usable.</summary>
    public void Clear()
    {
        Array.Clear(m_snapshots, 0, m_snapshotEnd);
        Listeners.Clear();
        Count = 0;
    }

    public void Dispose()
    {
        m_listeners = null;
        Count = 0;
    }

    private static int IndexOf(List<Listener> list, IEventHandlerBase handler)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (ReferenceEquals(list[i].Handler, handler))
                return i;
        }

        return -1;
    }

    private static void LogMisuse(string message) => EngineLog.Exception(new InvalidOperationException(message));

    private static void LogFailure(Exception exception, Type type, IEventHandlerBase handler, int index) =>
        Log.Exception(new InvalidOperationException($"Exception in event handler of type {type.FullName}, {handler}, {index}", exception));

    private void Add(IEventHandlerBase? handler, Address address, Priority priority)
    {
        if (handler is null)
        {
            LogMisuse($"Cannot add null handler to event manager ({address}, {priority})");
            return;
        }

        if (!handler.Exists())
        {
            LogMisuse("Trying to add destroyed Object as a handler. Still adding the handler, "
                + $"but it can cause problems on the receiver side. ({address}, {priority})");
        }

        if (!Listeners.TryGetValue(address, out List<Listener>? list))
            Listeners.Add(address, list = m_spareLists.TryPop(out List<Listener>? spare) ? spare : new List<Listener>(8));
        if (IndexOf(list, handler) >= 0)
        {
            LogMisuse($"Handler already registered ({handler.GetType().FullName}, {address}, {priority})");
            return;
        }

        int place = 0;
        while (place < list.Count && list[place].Priority < priority)
            place++;
        list.Insert(place, new Listener(handler, priority));
        Count++;
    }

    private void Remove(IEventHandlerBase? handler, Address address)
    {
        if (handler is null)
        {
            LogMisuse($"Cannot remove null handler from event manager ({address})");
            return;
        }

        if (Listeners.TryGetValue(address, out List<Listener>? list) && IndexOf(list, handler) is var index and >= 0)
            RemoveAt(address, list, index);
    }

    private void RemoveAt(Address address, List<Listener> list, int index)
    {
        if (list.Count == 1)
        {
            Drop(address, list);
            return;
        }

        list.RemoveAt(index);
        Count--;
    }

    private void Drop(Address address, List<Listener> list)
    {
        Listeners.Remove(address);
        Count -= list.Count;
        list.Clear();
        m_spareLists.Push(list);
    }

    /// <summary>Puts the handlers of the event at the end of the snapshots and returns their number.</summary>
    private int TakeSnapshot(Address address)
    {
        if (!Listeners.TryGetValue(address, out List<Listener>? list))
            return 0;
        int count = list.Count;
        if (m_snapshots.Length < m_snapshotEnd + count)
            Array.Resize(ref m_snapshots, Math.Max(m_snapshots.Length * 2, m_snapshotEnd + count));
        for (int i = 0, removed = 0; i < count; i++)
        {
            IEventHandlerBase handler = list[i - removed].Handler;
            m_snapshots[m_snapshotEnd++] = handler;
            if (handler.Exists())
                continue;
            LogMisuse("Destroyed handler found in event manager. Still sending the event, "
                + $"but it can cause problems on the receiver side. ({address}, {i - removed}/{count})");
            RemoveAt(address, list, i - removed++);
        }

        return count;
    }

    private void ReleaseSnapshot(int first)
    {
        Array.Clear(m_snapshots, first, m_snapshotEnd - first);
        m_snapshotEnd = first;
    }

    private readonly record struct Listener(IEventHandlerBase Handler, Priority Priority);

    private readonly record struct Address(int Channel, Type EventType)
    {
        public bool Equals(Address other) => Channel == other.Channel && EventType == other.EventType;

        public override int GetHashCode() => Channel ^ EventType.GetHashCode();

        public override string ToString() => $"{EventType.FullName}, {Channel}";
    }
}
