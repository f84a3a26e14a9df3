/*
 * Packs the arguments and the action into ContextParams, from which a static lambda casts them
 * back and makes the call.
 */
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>Runs plain actions later in a <see cref="FixedLoop"/> without a closure.</summary>
public static class FixedLoopExtensions
{
    /// <summary>
    /// Runs once, as repeat stays unset. With steps of 50 ms and CurrentStep 3, a delay of 120
    /// gives time 270, which step 6 covers.
    /// </summary>
    public static void RunDelayed<T1>(this FixedLoop fixedLoop, long delayMs, T1 context1, Action<T1> action) =>
        fixedLoop.RunDelayed(
            delayMs,
            new ContextParams(context1, action),
            static (FixedLoop _, ref ContextParams cp, int _, long _, ref long _) => ((Action<T1>)cp.Context2!)((T1)cp.Context1!));

    public static void RunDelayed<T1, T2>(
        this FixedLoop fixedLoop, long delayMs, T1 context1, T2 context2, Action<T1, T2> action) =>
        fixedLoop.RunDelayed(
            delayMs,
            new ContextParams(context1, context2, action),
            static (FixedLoop _, ref ContextParams cp, int _, long _, ref long _) =>
                ((Action<T1, T2>)cp.Context3!)((T1)cp.Context1!, (T2)cp.Context2!));
}
