/*
 * Checks the event bus: the order in which handlers are called, channels, consuming, changes to
 * the bus during a send, failures, recursion and clean-up. Most tests register named listeners
 * through Listen; each listener writes its name into the shared m_calls before it runs its own
 * action, and TakeCalls returns and empties that list. Typed events travel by ref, so a handler
 * can change what the sender and later handlers see.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class EventManagerTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly EventManager m_bus = new();
    private readonly List<string> m_calls = [];

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Handlers_are_called_by_priority_and_the_newest_first()
    {
        Listen("a");
        Listen("b");
        Listen("last", Priority.Last);
        Listen("high", Priority.High);
        Listen("critical", Priority.Critical);
        Listen("elsewhere", channel: 2);
        // The result counts the five handlers on the default channel -1. The one on channel 2 is
        // not reached.
        Assert.Equal(5, m_bus.SendEvent(new Ping()));
        Assert.Equal(["critical", "high", "b", "a", "last"], TakeCalls());

        // Here -1 means just the default channel, not every channel, so the listener on 2 stays.
        m_bus.RemoveChannelListeners(-1);
        Assert.Equal((0, 1), (m_bus.SendEvent(new Ping()), m_bus.SendEvent(new Ping(), 2)));
        Assert.Equal(["elsewhere"], TakeCalls());
        Assert.Equal(1, m_bus.Count);
    }

    [Fact]
    public void A_handler_can_answer_and_keep_the_event_from_the_rest()
    {
        Listen("never", Priority.Low);
        Listen("answer", action: (ref Ping ping) =>
        {
            ping.Answer = 7;
            ping.Consume();
        });
        Ping ping = new();
        // Returns 2 although consuming the event kept the second handler from being called. The
        // send has to be by ref for the answer to reach this variable.
        Assert.Equal(2, m_bus.SendEvent(ref ping));
        Assert.Equal(7, ping.Answer);
        Assert.Equal(["answer"], TakeCalls());
    }

    [Fact]
    public void A_send_reaches_whoever_was_there_when_it_began()
    {
        Listener second = Listen("second", Priority.Low);
        // Declared before it is assigned because the lambda has to remove the very listener it
        // belongs to.
        Listener first = null!;
        first = Listen("first", action: (ref Ping ping) =>
        {
            m_bus.RemoveListener(first);
            m_bus.RemoveListener(second);
            Listen("late", Priority.Last);
            if (ping.Answer == 0)
                m_bus.SendEvent(new Ping { Answer = 1 });
        });
        m_bus.SendEvent(new Ping());
        // The nested send begins after the changes and reaches only late. The outer one still
        // calls second, which was removed meanwhile, and leaves out late, which was added after it
        // began.
        Assert.Equal(["first", "late", "second"], TakeCalls());
        m_bus.SendEvent(new Ping());
        Assert.Equal(["late"], TakeCalls());
    }

    [Fact]
    public void Clearing_the_bus_ends_what_is_being_sent()
    {
        Listen("never", Priority.Low);
        Listen("clears", action: (ref Ping _) =>
        {
            // Unlike removing a single listener, Clear also cuts off the send in progress: never
            // is not called. The nested send starts afresh and finds the new listener.
            m_bus.Clear();
            Listen("new");
            m_bus.SendEvent(new Ping());
        });
        m_bus.SendEvent(new Ping());
        Assert.Equal(["clears", "new"], TakeCalls());
    }

    [Fact]
    public void A_failing_handler_stops_nobody_else_and_endless_recursion_ends()
    {
        Listen("rest", Priority.Low);
        Listen("fails", action: (ref Ping _) => throw new InvalidOperationException("oops"));
        m_bus.SendEvent(new Ping());
        Assert.Equal(["fails", "rest"], TakeCalls());
        // The bus logs the failure wrapped in another exception, so the handler's own is the inner
        // one.
        Assert.Equal("oops", Assert.Single(m_host.TakeErrors()).Exception!.InnerException!.Message);

        m_bus.Clear();
        // Typed events have no fixed nesting limit here. The recursion ends when the stack runs
        // low, and that is reported once, not again at each level on the way out.
        Listen("again", action: (ref Ping ping) => m_bus.SendEvent(ref ping));
        m_bus.SendEvent(new Ping());
        Assert.IsType<InsufficientExecutionStackException>(Assert.Single(m_host.TakeErrors()).Exception!.InnerException);
    }

    [Fact]
    public void Events_without_a_record_nest_fifteen_deep()
    {
        EchoingListener listener = new(m_bus);
        m_bus.AddListener(listener, channel: 3);
        m_bus.SendEvent(3);
        // Events that are just a channel number may nest 15 deep. The listener sends again on
        // every call, and the sixteenth send is refused with an error.
        Assert.Equal(15, listener.Calls);
        Assert.Equal("EventManager depth overflow (15)", Assert.Single(m_host.TakeErrors()).Exception!.InnerException!.Message);
    }

    [Fact]
    public void Misuse_is_reported_and_a_destroyed_handler_hears_one_last_event()
    {
        Listener listener = Listen("twice");
        m_bus.AddListener(listener);
        m_bus.AddListener<Ping>(null!);
        m_bus.RemoveListener<Ping>(null!);
        ListeningComponent component = new SceneObject("gone").AddComponent<ListeningComponent>();
        // Registered directly on the bus, so destroying the component does not take it off. The
        // next send still calls and counts it, reports it and drops it, hence 2 and then 1.
        m_bus.AddListener(component);
        component.SceneObject.DestroyNow();
        Assert.Equal((2, 1), (m_bus.SendEvent(new Ping()), m_bus.SendEvent(new Ping())));
        Assert.Equal(1, component.Calls);
        Assert.Equal(
            ["Handler already registered", "Cannot add null handler", "Cannot remove null handler", "Destroyed handler found in event manager"],
            m_host.TakeErrors().Select(e => e.Message).Zip([26, 23, 26, 40], (message, length) => message[..length]));

        m_bus.Dispose();
        // Disposing twice is allowed, but sending afterwards throws.
        m_bus.Dispose();
        Assert.Equal("EventManager is not initialized", Assert.Throws<InvalidOperationException>(() => m_bus.SendEvent(new Ping())).Message);
    }

    [Fact]
    public void What_a_component_listens_to_ends_with_it()
    {
        // The global bus is shared, so the test compares with the count it found rather than with
        // zero.
        int before = EventManager.Global.Count;
        ListeningComponent component = new SceneObject("short-lived").AddComponent<ListeningComponent>();
        int actions = 0;
        // Listen registers the component itself, and the overload below an action. Both belong to
        // the component and leave the global bus when it is destroyed.
        component.Listen<Ping>();
        component.Listen<Ping>(() => actions++, Priority.High);
        EventManager.Global.SendEvent(new Ping());
        component.SceneObject.DestroyNow();
        EventManager.Global.SendEvent(new Ping());
        Assert.Equal((1, 1, before), (component.Calls, actions, EventManager.Global.Count));
    }

    private Listener Listen(string name, Priority priority = Priority.Normal, int channel = -1, PingAction? action = null)
    {
        Listener listener = new(m_calls, name, action);
        m_bus.AddListener(listener, priority, channel);
        return listener;
    }

    /// <summary>
    /// Copies the names before clearing, because the listeners hold the same list, so each
    /// assertion sees only the calls since the last one.
    /// </summary>
    private string[] TakeCalls()
    {
        string[] calls = [.. m_calls];
        m_calls.Clear();
        return calls;
    }

    /// <summary>
    /// Needed because Action cannot pass its argument by ref.
    /// </summary>
    private delegate void PingAction(ref Ping ping);

    private struct Ping : IEvent
    {
        public bool IsConsumed { get; set; }

        public int Answer { get; set; }
    }

    private sealed class Listener(List<string> calls, string name, PingAction? action) : IEventHandler<Ping>
    {
        public void OnEventReceived(ref Ping evt)
        {
            calls.Add(name);
            action?.Invoke(ref evt);
        }
    }

    private sealed class EchoingListener(EventManager bus) : IEventHandler
    {
        public int Calls { get; private set; }

        public void OnEventReceived()
        {
            Calls++;
            bus.SendEvent(3);
        }
    }

    private sealed class ListeningComponent : Component, IEventHandler<Ping>
    {
        public int Calls { get; private set; }

        public void OnEventReceived(ref Ping evt) => Calls++;
    }
}
