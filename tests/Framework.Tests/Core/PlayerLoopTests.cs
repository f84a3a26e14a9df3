/*
 * Checks the order in which code is called within a frame, and that nothing survives from one
 * engine to the next. Callbacks, subscribers and a probe component write their names into m_calls,
 * and m_host.Step runs one frame. The tests then compare the list with the expected order.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class PlayerLoopTests : IDisposable
{
    private readonly List<string> m_calls = [];
    /// <summary>
    /// Not readonly, because one test replaces the host. Dispose then ends the new one.
    /// </summary>
    private HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Callbacks_run_in_the_order_of_stages_then_priorities_then_adding()
    {
        new SceneObject("probe").AddComponent<Probe>().Calls = m_calls;
        // Stages are added last to first and Critical after Low, so the order of adding alone
        // can't produce the expected result. Only first and second, which share a priority, must
        // keep it.
        foreach (PlayerLoopInjectPoint point in Enum.GetValues<PlayerLoopInjectPoint>().Reverse())
        {
            Add(point, CustomLoopPriority.Low, "first");
            Add(point, CustomLoopPriority.Low, "second");
            Add(point, CustomLoopPriority.Critical, "");
        }

        m_host.Step();
        Assert.Equal(
        [
            "BeforeUpdate", "BeforeUpdate first", "BeforeUpdate second", "update",
            "AfterUpdate", "AfterUpdate first", "AfterUpdate second", "late update",
            "AfterLateUpdate", "AfterLateUpdate first", "AfterLateUpdate second",
            "FrameEnd", "FrameEnd first", "FrameEnd second",
        ], m_calls);
        Assert.Equal(typeof(PlayerLoopUtility.FrameEnd), m_host.Host.Loop.Stages[^1].Id);

        // The type given when adding is the owner, so one call removes the callbacks from all
        // stages.
        PlayerLoopUtility.RemoveCustomLoopSystem(typeof(PlayerLoopTests));
        m_calls.Clear();
        m_host.Step();
        Assert.Equal(["update", "late update"], m_calls);
    }

    [Fact]
    public void A_pass_calls_whoever_was_subscribed_when_it_began()
    {
        IUpdateSubscriptionManager manager = DI.Resolve<IUpdateSubscriptionManager>();
        Subscriber c = new(m_calls, "c");
        Subscriber b = new(m_calls, "b", () => throw new FormatException("b fails"));
        Subscriber a = new(m_calls, "a");
        // Set afterwards because the action needs the variable a, which can't be used in its own
        // initializer.
        a.Action = () =>
        {
            manager.Unsubscribe(a);
            // Leaving twice is allowed and logs nothing, whereas adding b a second time is an
            // error and must not make it run twice.
            manager.Unsubscribe(a);
            manager.Subscribe(b);
        };
        manager.Subscribe(a);
        manager.Subscribe(b);
        manager.Subscribe(c);
        m_host.Step();
        m_host.Step();
        // The first frame gives a, b, c although a leaves during the pass and b throws. The second
        // gives c, b: when a leaves, the order of the others is not kept.
        Assert.Equal(["a", "b", "c", "c", "b"], m_calls);
        // An exception from a subscriber is logged inside another one, so its own message is one
        // level down.
        List<string?> errors = [.. m_host.TakeErrors().Select(e => e.Exception?.InnerException?.Message ?? e.Message)];
        Assert.StartsWith("Trying to add subscriber multiple times: ", errors[0]);
        Assert.Equal(["b fails", "b fails"], errors[1..]);
    }

    [Fact]
    public void The_next_engine_begins_anew()
    {
        IUpdateSubscriptionManager manager = DI.Resolve<IUpdateSubscriptionManager>();
        manager.Subscribe(new Subscriber(m_calls, "subscriber"));
        Promise.Yield().ContinueWithOnMainThread(() => m_calls.Add("waiting method"));
        m_host.Dispose();
        m_host = new HeadlessHost();
        // Makes the new engine handle a waiting promise of its own, which must not bring the old
        // one's continuation along.
        Promise.Yield().Forget();
        Assert.NotSame(manager, DI.Resolve<IUpdateSubscriptionManager>());
        m_host.Step();
        Assert.Empty(m_calls);
    }

    /// <summary>
    /// Trim removes the blank that an empty name leaves, so the Critical callback appears as the
    /// bare name of its stage.
    /// </summary>
    private void Add(PlayerLoopInjectPoint point, CustomLoopPriority priority, string name) =>
        PlayerLoopUtility.AddCustomLoopSystem(() => m_calls.Add($"{point} {name}".Trim()), typeof(PlayerLoopTests), point, priority);

    private sealed class Subscriber(List<string> calls, string name, Action? action = null) : IBeforeUpdateSubscriber
    {
        public Action? Action { get; set; } = action;

        public void OnBeforeUpdate()
        {
            calls.Add(name);
            Action?.Invoke();
        }
    }

    private sealed class Probe : Component
    {
        public List<string> Calls { get; set; } = [];

        protected override void OnUpdate() => Calls.Add("update");

        protected override void OnLateUpdate() => Calls.Add("late update");
    }
}
