/*
 * Checks how WorkManager runs queued works: chaining, unique names, retries, pending results and
 * backoff delays. A ServiceLoader started in the constructor drives the manager, so works progress
 * only when the host steps. Actions record what happened in m_events, and Works shows whether the
 * manager has let go of finished ones.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tests.Core;

public sealed class WorkManagerTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly WorkManager m_manager = new();
    private readonly List<string> m_events = [];

    public WorkManagerTests() =>
        new SceneObject("services").AddComponent<ServiceLoader>(loader => loader.Managers = [m_manager]);

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Works_are_done_in_a_chain_and_once_under_a_name()
    {
        m_manager.Enqueue(new Work(() => m_events.Add("first")).SetName("a"))
            .ContinueWith(new Work(() => m_events.Add("second")));
        // A work named a is still queued, so the twin is dropped and never runs.
        m_manager.EnqueueUnique(new Work(() => m_events.Add("twin")).SetName("a"));
        m_host.Step();
        Assert.Equal(["first"], m_events);
        // A continuation waits for the step after the one that ran its predecessor.
        m_host.Step();
        Assert.Equal(["first", "second"], m_events);
        Assert.Empty(m_manager.Works);
    }

    [Fact]
    public void A_failing_work_is_retried_on_the_managers_own_clock()
    {
        int runs = 0;
        m_manager.Enqueue(new Work(() =>
        {
            // The 2 in the policy counts all runs, including the first, so the work is gone after
            // one retry.
            runs++;
            throw new FormatException();
        }).SetRetryPolicy(RetryPolicy.Constant(4f, 2)));
        // These steps cover 50 s of engine time, yet the 4 s delay has not passed. The retry comes
        // within the next two steps, so the manager's clock gains about 0.04 s a step, however
        // long the step is.
        m_host.Step(100, 0.5);
        Assert.Equal(1, runs);
        m_host.Step(2, 0.5);
        Assert.Equal(2, runs);
        Assert.Empty(m_manager.Works);
        Assert.All(m_host.TakeErrors(), e => Assert.Equal("WorkManager.ExecuteWorkInternal failed", e.Message));
    }

    [Fact]
    public void The_outcome_of_a_pending_work_may_come_later_or_never()
    {
        Work reported = m_manager.Enqueue(new Work(_ => WorkStatus.Pending).SetName("reported"));
        reported.OnError = e => m_events.Add(e.Message);
        // The callback must stay silent: a timeout is not a completion, so lost never appears in
        // m_events.
        m_manager.Enqueue(new Work(_ => WorkStatus.Pending).SetName("lost").AddCompleteCallback(() => m_events.Add("lost")));
        m_host.Step();
        Assert.Empty(m_events);
        m_manager.UpdateWorkStatus(reported, WorkStatus.Fail);
        // 755 steps of 0.04 make 30.2 s, just past the 30 s limit for pending works.
        m_host.Step(755, 0.04);
        Assert.Equal(["Work reported failed."], m_events);
        Assert.Empty(m_manager.Works);
        Assert.Collection(
            m_host.TakeErrors(),
            e => Assert.StartsWith("WorkManager: Work reported failed.", e.Message),
            e => Assert.StartsWith("WorkManager.UpdateWork: Pending work lost timed out after 30", e.Message));
    }

    /// <summary>
    /// With an interval of 2, linear growth gives 2, 4 and 6, the last cut to the limit of 5.
    /// Exponential growth doubles each time, and its limit of 0 means no limit.
    /// </summary>
    [Theory]
    [InlineData(RetryBackoffType.Constant, 30f, new[] { 2.0, 2.0, 2.0 })]
    [InlineData(RetryBackoffType.Linear, 5f, new[] { 2.0, 4.0, 5.0 })]
    [InlineData(RetryBackoffType.Exponential, 0f, new[] { 2.0, 4.0, 8.0, 16.0, 32.0 })]
    public void Delays_grow_up_to_a_limit(RetryBackoffType type, float limit, double[] expected)
    {
        RetryPolicy policy = new() { BackoffType = type, BackoffInterval = 2f, BackoffMaxInterval = limit };
        Work work = new(() => { });
        Assert.Equal(expected, expected.Select((_, i) =>
        {
            // The delay depends on the runs so far, so the count starts at 1, as after a first
            // failure.
            work.RunCount = i + 1;
            Assert.True(policy.GetNextRunTime(work, 100.0, out double next));
            return next - 100.0;
        }));
    }
}
