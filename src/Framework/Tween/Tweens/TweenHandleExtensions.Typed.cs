/*
 * Adapts callbacks with typed arguments to TweenCompletedDelegate, which gets nothing but a
 * ContextParams. Each overload stores its class arguments in the context slots in order, the
 * callback in the slot after them and an unmanaged argument in the raw data. It registers a
 * matching static Call or CallWithData, which takes the block apart again and invokes the
 * callback. The two sides agree only by slot number and type arguments, so a change to the packing
 * needs the same change in the call.
 */
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// Callbacks that get what they need as arguments, so that they need no closure. A tween takes one of each kind: a second
/// one would be called with what the first one was given.
/// </summary>
public static partial class TweenHandleExtensions
{
    /// <summary>
    /// The argument takes Context1 and the callback Context2, which is where Call&lt;T1&gt; looks
    /// for them.
    /// </summary>
    public static TweenHandle OnCompleted<T1>(this TweenHandle handle, T1 context1, Action<T1> callback)
        where T1 : class => handle.OnCompleted(new ContextParams(context1, callback), Call<T1>);

    /// <summary>
    /// Two arguments push the callback on to Context3, so this needs the Call with two type
    /// arguments.
    /// </summary>
    public static TweenHandle OnCompleted<T1, T2>(this TweenHandle handle, T1 context1, T2 context2, Action<T1, T2> callback)
        where T1 : class
        where T2 : class => handle.OnCompleted(new ContextParams(context1, context2, callback), Call<T1, T2>);

    /// <param name="extraData">At most 128 bytes.</param>
    public static TweenHandle OnCompleted<T1, T2>(this TweenHandle handle, T1 context1, in T2 extraData, Action<T1, T2> callback)
        where T1 : class
        where T2 : unmanaged => handle.OnCompleted(Pack(extraData, context1, callback), CallWithData<T1, T2>);

    /// <param name="extraData">At most 128 bytes.</param>
    public static TweenHandle OnCompleted<T1, T2, T3>(
        this TweenHandle handle, T1 context1, T2 context2, T3 extraData, Action<T1, T2, T3> callback)
        where T1 : class
        where T2 : class
        where T3 : unmanaged => handle.OnCompleted(Pack(extraData, context1, context2, callback), CallWithData<T1, T2, T3>);

    /// <param name="extraData">At most 128 bytes.</param>
    public static TweenHandle OnCompleted<T1, T2, T3, T4>(
        this TweenHandle handle, T1 context1, T2 context2, T3 context3, T4 extraData, Action<T1, T2, T3, T4> callback)
        where T1 : class
        where T2 : class
        where T3 : class
        where T4 : unmanaged => handle.OnCompleted(Pack(extraData, context1, context2, context3, callback), CallWithData<T1, T2, T3, T4>);

    /// <summary>
    /// Packed just as for OnCompleted and using the same Call, but registered as the separate
    /// callback for the end of the tween.
    /// </summary>
    public static TweenHandle OnKilled<T1>(this TweenHandle handle, T1 context1, Action<T1> callback)
        where T1 : class => handle.OnKilled(new ContextParams(context1, callback), Call<T1>);

    public static TweenHandle OnKilled<T1, T2>(this TweenHandle handle, T1 context1, T2 context2, Action<T1, T2> callback)
        where T1 : class
        where T2 : class => handle.OnKilled(new ContextParams(context1, context2, callback), Call<T1, T2>);

    /// <param name="extraData">At most 128 bytes.</param>
    public static TweenHandle OnKilled<T1, T2, T3>(
        this TweenHandle handle, T1 context1, T2 context2, T3 extraData, Action<T1, T2, T3> callback)
        where T1 : class
        where T2 : class
        where T3 : unmanaged => handle.OnKilled(Pack(extraData, context1, context2, callback), CallWithData<T1, T2, T3>);

    /// <param name="extraData">At most 128 bytes.</param>
    public static TweenHandle OnKilled<T1, T2, T3, T4>(
        this TweenHandle handle, T1 context1, T2 context2, T3 context3, T4 extraData, Action<T1, T2, T3, T4> callback)
        where T1 : class
        where T2 : class
        where T3 : class
        where T4 : unmanaged => handle.OnKilled(Pack(extraData, context1, context2, context3, callback), CallWithData<T1, T2, T3, T4>);

    /// <summary>
    /// The callback is passed as the last context given, so its slot depends on the number of class
    /// arguments: one puts it in context2, two in context3 and three in context4. Slots after it
    /// stay null.
    /// </summary>
    private static ContextParams Pack<T>(
        T extraData, object? context1, object? context2, object? context3 = null, object? context4 = null)
        where T : unmanaged
    {
        ContextParams cp = new(context1, context2, context3, context4);
        // The raw data holds the value itself, so an unmanaged argument isn't boxed as it would be
        // in a context slot.
        cp.SetRawData(extraData);
        return cp;
    }

    /// <summary>
    /// The type arguments must be those used when packing, since the slots hold plain objects and a
    /// wrong type shows only as a failed cast when the tween ends.
    /// </summary>
    private static void Call<T1>(ContextParams cp) => ((Action<T1>)cp.Context2!)((T1)cp.Context1!);

    private static void Call<T1, T2>(ContextParams cp) => ((Action<T1, T2>)cp.Context3!)((T1)cp.Context1!, (T2)cp.Context2!);

    /// <summary>
    /// One class argument, so the callback is in Context2 as in Call&lt;T1&gt;; T2 comes from the
    /// raw data and takes no slot.
    /// </summary>
    private static void CallWithData<T1, T2>(ContextParams cp)
        where T2 : unmanaged => ((Action<T1, T2>)cp.Context2!)((T1)cp.Context1!, cp.GetRawData<T2>());

    private static void CallWithData<T1, T2, T3>(ContextParams cp)
        where T3 : unmanaged => ((Action<T1, T2, T3>)cp.Context3!)((T1)cp.Context1!, (T2)cp.Context2!, cp.GetRawData<T3>());

    /// <summary>
    /// Three class arguments fill the first three slots and the callback the fourth, the last one
    /// that Pack fills. A further argument has to travel in the raw data, for example as a field of
    /// T4.
    /// </summary>
    private static void CallWithData<T1, T2, T3, T4>(ContextParams cp)
        where T4 : unmanaged =>
        ((Action<T1, T2, T3, T4>)cp.Context4!)((T1)cp.Context1!, (T2)cp.Context2!, (T3)cp.Context3!, cp.GetRawData<T4>());
}
