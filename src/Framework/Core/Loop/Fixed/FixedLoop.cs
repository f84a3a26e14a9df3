using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Turns frames of any length into numbered steps of one length. A callback runs inside the step that covers its time,
/// those of equal time in the order in which they were scheduled. All times are milliseconds since the loop was
/// created, pauses left out.
/// </summary>
public sealed class FixedLoop : IDisposable
{
    /// <summary>Set as the repeat time, it runs a callback again in the next step.</summary>
    public const long RepeatNextUpdate = 0;

    public const long DontRepeat = -1;

    private readonly PriorityQueue<FixedLoopCallbackData, (long Time, long Order)> m_callbacks;
    private long m_timer;
    private long m_lastOrder;

    public FixedLoop(long timeStep, int capacity = 64)
    {
        TimeStep = timeStep;
        m_callbacks = new PriorityQueue<FixedLoopCallbackData, (long, long)>(capacity);
        Instance = this;
    }

    /// <summary>The newest loop, for code that has no session at hand. Null before the first session.</summary>
    public static FixedLoop Instance { get; private set; } = null!;

    /// <summary>True while a loop runs its steps.</summary>
    public static bool IsInLockstep { get; private set; }

    public long TimeStep { get; }

    /// <summary>The step that runs or ran last; the first one is 1.</summary>
    public int CurrentStep { get; private set; }

    /// <summary>While callbacks run, the time for which the present one was scheduled.</summary>
    public long CurrentTime { get; private set; }

    /// <summary>Where the span of the next step begins.</summary>
    public long NextStepStart => CurrentStep * TimeStep;

    internal bool IsDisposed { get; private set; }

    /// <summary>Frames that pass meanwhile don't count.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Runs every step that the time so far covers. A callback must not call it.</summary>
    public void Update(long dtMs)
    {
        if (IsPaused)
            return;
        m_timer += dtMs;
        long target = m_timer / TimeStep;
        if (CurrentStep >= target)
            return;
        IsInLockstep = true;
        while (CurrentStep < target)
        {
            CurrentStep++;
            InvokeCallbacks(NextStepStart);
        }

        IsInLockstep = false;
        CurrentTime = NextStepStart;
    }

    /// <summary>With a time that has passed it runs in the next step, or next in the step that is running.</summary>
    public FixedLoopCallbackHandle RunAt(long executeAt, in ContextParams cp, FixedLoopCallback callback)
    {
        FixedLoopCallbackHandle handle = FixedLoopCallbackHandle.Create();
        Enqueue(executeAt, new FixedLoopCallbackData(handle, cp, callback));
        return handle;
    }

    /// <summary>Counts from the start of the next step.</summary>
    public FixedLoopCallbackHandle RunDelayed(long delayMs, in ContextParams cp, FixedLoopCallback callback) =>
        RunAt(NextStepStart + Math.Max(delayMs, 0), cp, callback);

    /// <summary>Runs in the next step.</summary>
    public FixedLoopCallbackHandle RunSynchronized(in ContextParams cp, FixedLoopCallback callback) => RunDelayed(0, cp, callback);

    /// <summary>Marks code that belongs inside a step. It checks nothing.</summary>
    public void MustBeInLockstep()
    {
    }

    /// <summary>Cancels all callbacks, and those that are scheduled later at once. Methods that wait go on within this call.</summary>
    public void Dispose()
    {
        IsDisposed = true;
        foreach ((FixedLoopCallbackData data, _) in m_callbacks.UnorderedItems)
            data.Handle.Dispose();
        m_callbacks.Clear();
        PromiseSourceFactory.GetOrCreate<FixedLoopPromiseSource>().Release(this);
    }

    private void InvokeCallbacks(long timeUpperBound)
    {
        while (m_callbacks.TryPeek(out FixedLoopCallbackData data, out (long Time, long Order) key) && key.Time < timeUpperBound)
        {
            m_callbacks.Dequeue();
            CurrentTime = key.Time;
            long repeat = DontRepeat;
            if (data.Handle.IsActive)
                Invoke(ref data, ref repeat);
            if (repeat >= 0)
                Enqueue(repeat == RepeatNextUpdate ? timeUpperBound : key.Time + repeat, data);
            else
                data.Handle.Dispose();
        }
    }

    private void Invoke(ref FixedLoopCallbackData data, ref long repeat)
    {
        try
        {
            ContextParams cp = data.ContextParams;
            data.Callback(this, ref cp, CurrentStep, CurrentTime, ref repeat);
            data.ContextParams = cp;
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Exception in fixed loop callback", exception));
            repeat = DontRepeat;
        }
    }

    private void Enqueue(long time, in FixedLoopCallbackData data)
    {
        if (IsDisposed)
            data.Handle.Dispose();
        else
            m_callbacks.Enqueue(data, (time, ++m_lastOrder));
    }
}
