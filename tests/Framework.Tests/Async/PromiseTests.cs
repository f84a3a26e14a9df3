/*
 * Exercises async methods that return Promise, and the handles behind them, on a headless host
 * whose frames are run by hand. Promises from m_source complete only when a test resolves them;
 * others end through Promise.Yield or WaitFrames once the host steps. Continuations write to
 * m_events, so the order of its entries shows when each method went on. Failures appear in the
 * host's log and not as exceptions in the test.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tests.Async;

public sealed class PromiseTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    /// <summary>
    /// A new source for each test, so ids count from 0 and versions from 1, as the expected
    /// messages assume.
    /// </summary>
    private readonly ManualResolutionPromiseSource m_source = new();
    private readonly List<string> m_events = [];

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_method_goes_on_inside_the_completion_and_its_result_reaches_the_awaiting_one()
    {
        // Convert gives a typed promise over the allocated entry; its handle is what the source is
        // asked about below.
        Promise<int> number = m_source.AllocatePromise(0).Convert<int>();
        async Promise<string> Inner()
        {
            int result = await number;
            m_events.Add("inner");
            return $"got {result}";
        }

        async Promise Outer()
        {
            m_events.Add("start");
            m_events.Add(await Inner());
            m_events.Add(await Promise.Resolved("end"));
        }

        Outer().Forget();
        m_events.Add("called");
        // No frame is run here: Inner, Outer and the rest of both go on inside this call, before
        // it returns.
        m_source.Resolve(number, 7);
        Assert.Equal(["start", "called", "inner", "got 7", "end"], m_events);
        // The await has used up the entry, so its handle is no longer valid.
        Assert.False(m_source.IsValid(number.Handle));
    }

    [Fact]
    public void A_promise_of_finished_work_can_be_awaited_often()
    {
        async Promise<int> Finish()
        {
            await Promise.Resolved();
            return 3;
        }

        async Promise<int> Sum()
        {
            // Finish never has to wait, so its promise already carries the 3 when it returns;
            // three awaits add up to 9 and log nothing.
            Promise<int> promise = Finish();
            return await promise + await promise + await promise;
        }

        Assert.Equal(9, Sum().LocalResult);
        Assert.Empty(m_host.Log);
    }

    [Fact]
    public void A_stale_await_leaves_the_result_of_the_next_promise_alone()
    {
        static async Promise<int> Later(int result)
        {
            await Promise.Yield();
            return result;
        }

        static async Promise<int> Await(Promise<int> promise) => await promise;

        // This one ends in the first frame with nobody awaiting it. Awaiting it later must give
        // the default 0 and an error, and must not take or clear the 2 that belongs to the next
        // promise.
        Promise<int> stale = Later(1);
        m_host.Step();
        Promise<int> next = Later(2).Preserve();
        m_host.Step();
        Assert.Equal((0, 2), (Await(stale).LocalResult, Await(next).LocalResult));
        Assert.Single(m_host.TakeErrors());
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 5)]
    public void A_late_await_gets_the_result_only_of_a_preserved_promise(bool isPreserved, int expected)
    {
        async Promise<int> Later()
        {
            await Promise.Yield();
            return 5;
        }

        async Promise<int> Await(Promise<int> promise) => await promise;

        Promise<int> later = Later();
        // Preserve is called while the work is still pending. Without it the result is gone after
        // the frame that completes the promise, so the late await gets 0 instead of 5.
        if (isPreserved)
            later = later.Preserve();
        m_host.Step();
        Assert.Equal(expected, Await(later).LocalResult);
        if (isPreserved)
        {
            Assert.Empty(m_host.Log);
            return;
        }

        // Two parties complain about the late await: one about the handle, the other about the
        // missing result.
        Assert.EndsWith("is invalid. Duplicate await or await after finish.", m_host.Log[0].Message);
        Assert.Equal("Expected result value does not exist in PromiseResult", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_failure_is_logged_and_whoever_awaits_goes_on(int framesBefore)
    {
        async Promise<int> Fail()
        {
            await Promise.WaitFrames(framesBefore);
            throw new FormatException("broken");
        }

        // The exception does not travel through the await. Fail completes with the default of int,
        // hence the "0", and the exception goes to the log with the method's name.
        async Promise Await() => m_events.Add($"{await Fail()}");

        Await().Forget();
        m_host.Step();
        Assert.Equal(["0"], m_events);
        string message = Assert.Single(m_host.TakeErrors()).Message;
        Assert.Matches(@"^Async Promise method \(.*Fail.*\) threw an exception: System\.FormatException: broken", message);
    }

    [Fact]
    public void An_aborted_method_leaves_whoever_awaits_waiting()
    {
        async Promise Abort()
        {
            await Promise.Yield();
            throw new AbortContinuationException();
        }

        async Promise Await()
        {
            await Abort();
            m_events.Add("resumed");
        }

        Await().Forget();
        // The wait itself takes one frame, so after three the silence cannot be mere lateness.
        m_host.Step(3);
        Assert.Empty(m_events);
    }

    [Fact]
    public void Methods_of_one_kind_wait_side_by_side()
    {
        // Each level waits one frame in Pass: Count(2) awaits Pass(1), then Count(1), which awaits
        // Pass(0), then Count(0), giving 1 + 1 + 0 = 2 after two frames. Many instances of the
        // same methods are thus pending together, and a mixed-up result would show as a wrong
        // number.
        async Promise<int> Count(int depth) => depth == 0 ? 0 : 1 + await Count(await Pass(depth - 1));

        async Promise<int> Pass(int value)
        {
            await Promise.Yield();
            return value;
        }

        async Promise Run(int depth) => m_events.Add($"{await Count(depth)}");

        for (int i = 0; i < 40; i++)
            Run(i).Forget();
        // Run(i) needs i frames, so 40 frames are enough for the deepest, 39, and the results
        // arrive in order.
        m_host.Step(40);
        Assert.Equal(Enumerable.Range(0, 40).Select(i => $"{i}"), m_events);
    }

    [Fact]
    public void Only_the_last_awaiting_method_goes_on_and_none_after_a_deletion()
    {
        Promise kept = m_source.AllocatePromise(0);
        Promise deleted = m_source.AllocatePromise(0);
        async Promise Await(Promise promise, string name)
        {
            await promise;
            m_events.Add(name);
        }

        Await(kept, "first").Forget();
        // An entry holds one continuation, so this await replaces that of "first", which never
        // goes on.
        Await(kept, "second").Forget();
        Await(deleted, "deleted").Forget();
        m_source.DeletePromise(deleted.Handle);
        m_source.Resolve(kept.Convert<int>(), 0);
        // Resolving a deleted promise runs nothing and logs its handle, printed as id 1, version
        // 1.
        m_source.Resolve(deleted.Convert<int>(), 0);
        Assert.Equal(["second"], m_events);
        Assert.Equal("Internal | {PromiseHandle 1-1} is invalid", Assert.Single(m_host.Log).Message);
    }

    [Fact]
    public void Entries_are_used_again_under_another_version()
    {
        Promise[] promises = [.. Enumerable.Range(0, 128).Select(_ => m_source.AllocatePromise(0))];
        m_source.DeletePromise(promises[5].Handle);
        m_source.DeletePromise(promises[9].Handle);
        // Deleting twice must not free the entry twice, or 9 would be handed out to two owners.
        m_source.DeletePromise(promises[9].Handle);
        int[] ids = [.. Enumerable.Range(0, 3).Select(_ => m_source.AllocatePromise(0).Handle.Id)];
        // The entry freed last is used first: 9, then 5, then a new one after the 128 that took
        // ids 0 to 127.
        Assert.Equal([9, 5, 128], ids);
        // An outdated handle counts as completed. Entry 5 went from version 1 to 3 by being freed
        // and used again, and id 129 lies beyond the 129 entries, so it throws.
        Assert.True(m_source.GetIsCompleted(promises[5].Handle));
        Assert.True(m_source.IsValid(new PromiseHandle(5, 3)));
        Assert.Throws<ArgumentOutOfRangeException>(() => m_source.GetIsCompleted(new PromiseHandle(129, 1)));
    }

    [Fact]
    public void A_completed_promise_refuses_a_second_completion()
    {
        Promise<string> promise = m_source.AllocatePromise(0).Convert<string>();
        m_source.Resolve(promise, "one");
        m_source.Resolve(promise, "two");
        List<LogEntry> errors = m_host.TakeErrors();
        // The store of results complains first, then the source. The first result is kept, and a
        // continuation added after completion runs at once, without a frame.
        Assert.Equal("Promise result already exists in PromiseResult. Existing result: one, new result: two", errors[0].Message);
        Assert.Equal("Internal | {PromiseHandle 0-1} is already completed", errors[1].Message);
        promise.ContinueWithOnMainThread(m_events.Add);
        Assert.Equal(["one"], m_events);
    }
}
