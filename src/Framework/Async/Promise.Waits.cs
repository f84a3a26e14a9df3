using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using static Tallbrook.Framework.Async.WaitOnPlayerLoopPromiseSource;

namespace Tallbrook.Framework.Async;

public readonly partial struct Promise
{
    private const int MaxCalls = 2048;
    private const float ImmediateSeconds = 0.0001f;

    private static int s_frame;
    private static int s_calls;

    /// <summary>Goes on in the next frame, before components update.</summary>
    public static Promise Yield() => Allocate(new State { Frames = 1 });

    /// <inheritdoc cref="Yield"/>
    public static Promise NextFrame() => Yield();

    /// <summary>Goes on in the next frame, after the late update of components.</summary>
    public static Promise YieldLate() => Allocate(new State { LateFrames = 1 });

    /// <summary>With fewer than one frame it doesn't wait.</summary>
    public static Promise WaitFrames(int frames)
    {
        if (frames > 0)
            return Allocate(new State { Frames = frames });
        return IsWithinFrameCalls() ? Resolved() : Yield();
    }

    /// <summary>
    /// Waits for game time, of which a frame counts 1/120 s to 1/20 s. With 0.0001 s or less it doesn't wait.
    /// </summary>
    public static Promise Wait(float seconds)
    {
        if (seconds > ImmediateSeconds)
            return Allocate(new State { Seconds = seconds });
        return IsWithinFrameCalls() ? Resolved() : Allocate(new State { Seconds = ImmediateSeconds + 0.00001f });
    }

    /// <returns>How many seconds the wait took longer than asked for.</returns>
    public static async Promise<float> WaitContinuous(float seconds)
    {
        IncrementFrameCalls();
        while (seconds > ImmediateSeconds)
        {
            await Yield();
            seconds -= EngineHost.Current.Clock.DeltaTime;
        }

        return Math.Max(-seconds, 0f);
    }

    /// <summary>Asks at once, then once a frame.</summary>
    /// <param name="timeout">Seconds of game time; 0 or less waits without limit.</param>
    /// <returns>False if the time was over before the condition held.</returns>
    public static Promise<bool> WaitUntil(ConditionCallback condition, float timeout = 0f) =>
        WaitUntil(new ContextParams(condition), static cp => ((ConditionCallback)cp.Context1!)(), timeout);

    /// <param name="ctx">Handed to the condition at each call.</param>
    /// <inheritdoc cref="WaitUntil(ConditionCallback, float)"/>
    public static async Promise<bool> WaitUntil(ContextParams ctx, ContextualConditionCallback condition, float timeout = 0f)
    {
        if (!IsWithinFrameCalls())
            await Yield();
        float elapsed = 0f;
        while (!condition(ctx))
        {
            await Yield();
            elapsed += TimeUtility.ClampedDeltaTime;
            if (timeout > 0f && elapsed >= timeout)
                return false;
        }

        return true;
    }

    /// <summary>Counts a wait that may end at once, so that a loop of such waits can't hold up the frame for ever.</summary>
    /// <exception cref="InvalidOperationException">There were too many in this frame.</exception>
    public static void IncrementFrameCalls()
    {
        int frame = EngineHost.Current.Clock.FrameCount;
        if (s_frame != frame)
        {
            s_frame = frame;
            s_calls = 0;
        }

        if (++s_calls > MaxCalls)
            throw new InvalidOperationException($"WaitUntil calls this frame exceeded MAX_CALLS = {MaxCalls}");
    }

    private static bool IsWithinFrameCalls()
    {
        try
        {
            IncrementFrameCalls();
            return true;
        }
        catch (InvalidOperationException exception)
        {
            EngineLog.Exception(exception);
            return false;
        }
    }

    private static Promise Allocate(State state)
    {
        state.AllocationFrame = EngineHost.Current.Clock.FrameCount;
        return PromiseSourceFactory.GetOrCreate<WaitOnPlayerLoopPromiseSource>().AllocatePromise(state);
    }
}
