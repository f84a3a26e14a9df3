using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>
/// Promises that complete with the passing of frames or game time, or when a condition holds. A pass looks at 2048 of
/// them at most; those beyond wait until there are fewer.
/// </summary>
public sealed class WaitOnPlayerLoopPromiseSource : PromiseSource<WaitOnPlayerLoopPromiseSource.State>
{
    private const int MaxIterations = 2048;

    private readonly List<(long Order, PromiseHandle Handle)> m_completedHandles = new(64);

    public WaitOnPlayerLoopPromiseSource() => PlayerLoopUtility.AddCustomLoopSystems(
    [
        new(PlayerLoopInjectPoint.BeforeUpdate, typeof(WaitOnPlayerLoopPromiseSource), () => Update(isLate: false), CustomLoopPriority.Normal),
        new(PlayerLoopInjectPoint.AfterLateUpdate, typeof(WaitOnPlayerLoopPromiseSource), () => Update(isLate: true), CustomLoopPriority.Low),
    ]);

    public delegate bool ConditionCallback();

    public delegate bool ContextualConditionCallback(ContextParams cp);

    /// <summary>Methods go on only after the walk, so what they wait for next is never counted in the same pass.</summary>
    private void Update(bool isLate)
    {
        int frame = EngineHost.Current.Clock.FrameCount;
        float deltaTime = TimeUtility.ClampedDeltaTime;
        int iterations = 0;
        m_completedHandles.Clear();
        foreach (ref Entry entry in GetNonCompletedEntries())
        {
            PromiseHandle handle = entry.PromiseHandle;
            if (entry.State.AllocationFrame != frame && (isLate ? HasEndedLate(ref entry.State) : HasEnded(ref entry.State, deltaTime)))
                m_completedHandles.Add((entry.State.Order, handle));
            if (++iterations < MaxIterations)
                continue;
            Report($"Too many iterations in {(isLate ? "late " : "")}{nameof(WaitOnPlayerLoopPromiseSource)}: {MaxIterations}");
            break;
        }

        // Where an entry lies depends on all that has happened before.
        m_completedHandles.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        foreach ((_, PromiseHandle handle) in m_completedHandles)
            CompletePromise(handle);
    }

    private static bool HasEndedLate(ref State state) => state.LateFrames is not null && --state.LateFrames <= 0;

    private static bool HasEnded(ref State state, float deltaTime)
    {
        if (state.Frames is not null)
            return --state.Frames <= 0;
        if (state.LateFrames is not null)
            return false;
        if (state.Seconds is not null)
            return (state.Seconds -= deltaTime) <= 0f;
        try
        {
            return state.Condition switch
            {
                ContextualConditionCallback condition => condition(state.ContextParams),
                ConditionCallback condition => condition(),
                null => Report($"Invalid state in {nameof(WaitOnPlayerLoopPromiseSource)}"),
                _ => Report($"Invalid condition in {nameof(WaitOnPlayerLoopPromiseSource)}"),
            };
        }
        catch (Exception exception)
        {
            return Report($"Exception in {nameof(WaitOnPlayerLoopPromiseSource)}", exception);
        }
    }

    private static bool Report(string message, Exception? innerException = null)
    {
        Log.Exception(new InvalidOperationException(message, innerException));
        return false;
    }

    /// <summary>What one promise waits for: exactly one of frames, late frames, seconds and a condition.</summary>
    public struct State()
    {
        private static long s_lastOrder;

        /// <summary>Of those that end in the same frame the first one to begin goes on first.</summary>
        public long Order { get; } = ++s_lastOrder;

        /// <summary>The frame in which the wait began; it isn't counted.</summary>
        public int AllocationFrame;

        public int? Frames;

        /// <summary>Frames that are counted after the late update.</summary>
        public int? LateFrames;

        public float? Seconds;

        /// <summary>A <see cref="ConditionCallback"/> or a <see cref="ContextualConditionCallback"/>, asked once a frame.</summary>
        public Delegate? Condition;

        public ContextParams ContextParams;
    }
}
