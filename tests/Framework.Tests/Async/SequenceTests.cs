/*
 * Runs a Sequence of test steps on a headless host and checks which children run, in what order,
 * and what happens when one is destroyed, refuses, throws or cancels. Add creates a Step
 * component, lets it write to the shared m_events and appends it to m_sequence. The sequence's own
 * start and end events go to the same list, so one comparison covers the whole run.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tests.Async;

public sealed class SequenceTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly Sequence m_sequence = new() { Name = "inner" };
    private readonly List<string> m_events = [];

    public SequenceTests()
    {
        m_sequence.OnStart += () => m_events.Add("start");
        m_sequence.OnEnd += () => m_events.Add("end");
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Steps_run_one_after_the_other_and_may_join_late()
    {
        Step gone = Add("gone");
        // The child is added while "a" runs and lands at the end of the list, so it runs after "b"
        // and not right after "a".
        Add("a").Action = () => m_sequence.AddChildRuntime(async () => m_events.Add("joined"));
        Add("unwilling").CanExecute = () => false;
        Add("failing").CanExecute = () => throw new FormatException();
        Add("b");
        // Destroyed before the run, this step is passed over without an error; the only error
        // logged is that of "failing".
        gone.SceneObject.DestroyNow();

        m_sequence.ExecuteSequenceAsync().Forget();
        // The first step begins inside the call, before any frame.
        Assert.Equal(["start", "a"], m_events);
        m_host.Step(3);
        Assert.Equal(["start", "a", "b", "joined", "end"], m_events);
        Assert.Equal("Sequence: Failed to execute sequence: failing", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void Cancel_lets_the_running_step_finish()
    {
        Add("a").Action = m_sequence.Cancel;
        Step last = Add("b");
        Assert.True(m_sequence.CanExecuteSequence());
        Assert.False(m_sequence.WillAnySequenceExecuteAfter(last));
        // Cancelling while nothing runs has no effect on the next run: "a" still executes. The
        // Cancel made by "a" is the one that keeps "b" out.
        m_sequence.Cancel();
        m_sequence.ExecuteSequenceAsync().Forget();
        m_host.Step(3);
        Assert.Equal(["start", "a", "end"], m_events);
    }

    [Fact]
    public void Cancel_lets_another_step_run_in_place_of_one_that_fails()
    {
        Add("a").CanExecute = () =>
        {
            // The cancel comes while the sequence is still choosing a step. Since "a" then throws,
            // "b" runs in its place, and only after it does the cancel keep "c" out.
            m_sequence.Cancel();
            throw new FormatException();
        };
        Add("b");
        Add("c");
        m_sequence.ExecuteSequenceAsync().Forget();
        m_host.Step(3);
        Assert.Equal(["start", "b", "end"], m_events);
        Assert.Single(m_host.TakeErrors());
    }

    [Fact]
    public void Rewards_are_collected_through_the_whole_tree()
    {
        Sequence outer = new();
        // The type must be registered and the asset known by name before Fill, which turns "inner"
        // into a reference to m_sequence.
        m_host.Host.Data.Register(typeof(Sequence).Assembly);
        m_host.Host.Assets.Add<DataAsset>(m_sequence);
        m_host.Host.Data.Fill(outer, """{ "m_children": ["inner"] }""", "test");
        Add("a").Rewards = () => throw new FormatException();
        Add("b");
        outer.CollectAllSequenceRewards();
        // "a" throws before it can write its entry; the collection goes on to "b" all the same.
        Assert.Equal(["reward b"], m_events);
        Assert.Equal("Sequence: Failed to collect all sequence rewards: a", Assert.Single(m_host.TakeErrors()).Message);
        Assert.True(outer.WillExecuteBlockAction());
    }

    private Step Add(string name)
    {
        Step step = new SceneObject(name).AddComponent<Step>();
        step.Events = m_events;
        m_sequence.AddChildRuntime(step);
        return step;
    }

    private sealed class Step : Component, IBlockSequence
    {
        public List<string> Events { get; set; } = [];

        public Func<bool> CanExecute { get; set; } = () => true;

        public Action? Action { get; set; }

        public Action? Rewards { get; set; }

        public async Promise ExecuteSequenceAsync()
        {
            Events.Add(Name);
            Action?.Invoke();
            // Keeps every step running until a later frame, so that cancelling or adding can
            // happen in the middle of one.
            await Promise.Yield();
        }

        public bool CanExecuteSequence() => CanExecute();

        public bool WillExecuteBlockAction() => true;

        public void CollectAllSequenceRewards()
        {
            Rewards?.Invoke();
            Events.Add($"reward {Name}");
        }
    }
}
