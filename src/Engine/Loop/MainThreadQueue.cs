/*
 * Collects callbacks from any thread in one concurrent queue, which Drain empties in order on the
 * thread that calls it. Send from another thread goes through the same queue and blocks until a
 * Drain has run its callback.
 */
using System.Collections.Concurrent;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Loop;

/// <summary>Brings continuations of library tasks that began on the main thread back to it, once a frame.</summary>
public sealed class MainThreadQueue : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> m_posts = new();
    /// <summary>
    /// The constructing thread counts as the main one, so create the queue there.
    /// </summary>
    private readonly int m_threadId = Environment.CurrentManagedThreadId;

    public bool IsMainThread => Environment.CurrentManagedThreadId == m_threadId;

    public override void Post(SendOrPostCallback d, object? state) => m_posts.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        // Queueing and waiting here would block the very thread expected to drain.
        if (IsMainThread)
        {
            d(state);
            return;
        }

        using ManualResetEventSlim done = new();
        Exception? failure = null;
        Post(_ =>
        {
            try
            {
                d(state);
            }
            catch (Exception exception)
            {
                // Kept for the waiting caller; Drain's own catch would merely log it.
                failure = exception;
            }
            finally
            {
                // Also after a failure, or the sender would wait forever.
                done.Set();
            }
        }, null);
        done.Wait();
        if (failure is not null)
            throw new InvalidOperationException("The call on the main thread failed.", failure);
    }

    /// <summary>
    /// The base method returns a plain context, whose Post uses the thread pool.
    /// </summary>
    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what was posted before this call; what those posts post waits for the next frame.</summary>
    internal void Drain()
    {
        // The count is read once: with three queued, a fourth posted meanwhile stays.
        for (int left = m_posts.Count; left > 0 && m_posts.TryDequeue(out (SendOrPostCallback Callback, object? State) post); left--)
        {
            try
            {
                post.Callback(post.State);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
    }
}
