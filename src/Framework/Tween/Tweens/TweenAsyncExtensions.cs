/*
 * Makes tweens awaitable with a promise that polls the handle in the player loop until it is no
 * longer valid.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

public static class TweenAsyncExtensions
{
    /// <summary>
    /// Shared by the promises, as the handle comes in through the raw data and nothing is captured.
    /// An invalid handle meets the condition from the start.
    /// </summary>
    private static readonly WaitOnPlayerLoopPromiseSource.ContextualConditionCallback s_hasEnded =
        static cp => !cp.GetRawData<TweenHandle>().IsValid;

    /// <summary>Completes in the frame after the tween completed or was killed, before components update.</summary>
    public static Promise ToPromise(this TweenHandle handle)
    {
        ContextParams cp = default;
        cp.SetRawData(handle);
        return PromiseSourceFactory.GetOrCreate<WaitOnPlayerLoopPromiseSource>().AllocatePromise(new WaitOnPlayerLoopPromiseSource.State
        {
            AllocationFrame = EngineHost.Current.Clock.FrameCount,
            Condition = s_hasEnded,
            ContextParams = cp,
        });
    }

    /// <inheritdoc cref="ToPromise"/>
    public static PromiseAwaiter GetAwaiter(this TweenHandle handle) => handle.ToPromise().GetAwaiter();
}
