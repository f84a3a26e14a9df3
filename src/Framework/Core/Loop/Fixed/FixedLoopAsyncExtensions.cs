using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

public static class FixedLoopAsyncExtensions
{
    /// <summary>
    /// Goes on inside the step that covers the time. The delay counts from the start of the step after the one in which
    /// the promise is awaited. If the loop ends before, so does the wait.
    /// </summary>
    public static Promise Wait(this FixedLoop fixedLoop, long delayMs) =>
        PromiseSourceFactory.GetOrCreate<FixedLoopPromiseSource>().AllocatePromise(new(fixedLoop, delayMs));

    /// <summary>Goes on inside the next step.</summary>
    public static Promise SynchronizeAsync(this FixedLoop fixedLoop) => fixedLoop.Wait(0);
}
