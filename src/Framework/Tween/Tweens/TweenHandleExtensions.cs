using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// What callers do with a tween. Delays and start times are chained to the call that started it; loops and callbacks may
/// also change while it runs.
/// </summary>
public static partial class TweenHandleExtensions
{
    private static TweenManager Manager => DI.Resolve<TweenManager>();

    /// <inheritdoc cref="TweenManager.Kill"/>
    public static void Kill(this TweenHandle handle) => Manager.Kill(handle);

    /// <summary>Lets the tween complete at the end of the present pass.</summary>
    public static void KillAfterLoop(this TweenHandle handle) => Manager.SetLoops(handle, TweenLoopType.None, 0);

    /// <inheritdoc cref="TweenManager.SetLoops"/>
    public static TweenHandle SetLoops(this TweenHandle handle, TweenLoopType loopType, int loopCount)
    {
        Manager.SetLoops(handle, loopType, loopCount);
        return handle;
    }

    /// <summary>Seconds before the first pass. The tween starts from what it read when it was made.</summary>
    public static TweenHandle SetDelay(this TweenHandle handle, float delay)
    {
        Manager.SetDelay(handle, delay);
        return handle;
    }

    /// <summary>Skips the first seconds.</summary>
    public static TweenHandle SetStartTime(this TweenHandle handle, float startTime)
    {
        Manager.SetStartTime(handle, startTime);
        return handle;
    }

    /// <inheritdoc cref="TweenManager.SetOnCompleted"/>
    public static TweenHandle OnCompleted(this TweenHandle handle, ContextParams contextParams, TweenCompletedDelegate? onCompleted)
    {
        Manager.SetOnCompleted(handle, contextParams, onCompleted);
        return handle;
    }

    /// <inheritdoc cref="TweenManager.SetOnKilled"/>
    public static TweenHandle OnKilled(this TweenHandle handle, ContextParams contextParams, TweenCompletedDelegate? onKilled)
    {
        Manager.SetOnKilled(handle, contextParams, onKilled);
        return handle;
    }

    /// <summary>Disposes what the tween works with when it has ended, or at once if there is no tween.</summary>
    internal static TweenHandle DisposeAfterwards<T>(this TweenHandle handle, T resource)
        where T : unmanaged, IDisposable
    {
        if (!handle.IsValid)
        {
            resource.Dispose();
            return handle;
        }

        ContextParams contextParams = default;
        contextParams.SetInternalRawData(resource);
        return handle.OnKilled(contextParams, static cp => cp.GetInternalRawData<T>().Dispose());
    }
}
