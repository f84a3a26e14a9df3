using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

public static class PromiseExtensions
{
    public static PromiseAwaiter GetAwaiter(this Promise promise) => new(promise);

    public static PromiseAwaiter<T> GetAwaiter<T>(this Promise<T> promise) => new(promise);

    /// <summary>Lets the work go on without anybody waiting for it.</summary>
    [SuppressMessage("Promises", "TALL001", Justification = "Here promises are dropped.")]
    public static void Forget(this Promise promise) => _ = ForgetInternal(promise);

    /// <inheritdoc cref="Forget(Promise)"/>
    [SuppressMessage("Promises", "TALL001", Justification = "Here promises are dropped.")]
    public static void Forget<T>(this Promise<T> promise) => _ = ForgetInternal(promise);

    /// <summary>Keeps the outcome of a method that ends before its promise is awaited.</summary>
    public static Promise Preserve(this Promise promise)
    {
        promise.MarkAwaited();
        return promise;
    }

    /// <inheritdoc cref="Preserve(Promise)"/>
    public static Promise<T> Preserve<T>(this Promise<T> promise)
    {
        promise.Convert().MarkAwaited();
        return promise;
    }

    /// <summary>Waits for the promise or for the device's clock. The promise can still be awaited afterwards.</summary>
    /// <returns>False if the time was over first.</returns>
    public static async Promise<bool> Timeout<T>(this Promise<T> promise, long timeoutMs)
    {
        PromiseAwaiter<T> awaiter = promise.GetAwaiter();
        long start = TimeUtility.UnixMilliseconds;
        while (!awaiter.IsCompleted)
        {
            if (TimeUtility.UnixMilliseconds - start > timeoutMs)
                return false;
            await Promise.Yield();
        }

        return true;
    }

    /// <summary>The same promise with a result of type T, which is the default value if there is none of that type.</summary>
    public static Promise<T> Convert<T>(this Promise promise) =>
        new(promise.Source, promise.Handle, promise.HasLocalResult, default!);

    /// <summary>The same promise without its result.</summary>
    public static Promise Convert<T>(this Promise<T> promise) => new(promise.Source, promise.Handle, promise.HasLocalResult);

    /// <summary>A routine that ends when the promise has completed. It leaves the result to whoever awaits the promise.</summary>
    public static IEnumerator ToCoroutine(this Promise promise)
    {
        PromiseAwaiter awaiter = promise.GetAwaiter();
        while (!awaiter.IsCompleted)
            yield return null;
    }

    /// <inheritdoc cref="ToCoroutine(Promise)"/>
    public static IEnumerator ToCoroutine<T>(this Promise<T> promise) => promise.Convert().ToCoroutine();

    /// <summary>Calls back when the promise completes; at once if it has.</summary>
    public static void ContinueWithOnMainThread(this Promise promise, Action? onCompleted) =>
        ContinueWithOnMainThreadInternal(promise, onCompleted).Forget();

    /// <inheritdoc cref="ContinueWithOnMainThread(Promise, Action)"/>
    public static void ContinueWithOnMainThread<T>(this Promise<T> promise, Action<T>? onCompleted) =>
        ContinueWithOnMainThreadInternal(promise, onCompleted).Forget();

    /// <summary>
    /// Brings a library task into methods that return promises. It looks at the task once a frame; a failure of the task
    /// is logged.
    /// </summary>
    public static async Promise ToPromise(this Task task)
    {
        while (!task.IsCompleted)
            await Promise.Yield();
        if (task.Exception is { } exception)
            Log.Exception(exception);
    }

    /// <returns>The task's result, or the default value after a failure.</returns>
    /// <inheritdoc cref="ToPromise(Task)"/>
    public static async Promise<T?> ToPromise<T>(this Task<T> task)
    {
        await ToPromise((Task)task);
        return task.IsFaulted ? default : task.Result;
    }

    /// <summary>Waits for the task and leaves its outcome, good or bad, unseen.</summary>
    public static async Promise ToPromise(this ConfiguredTaskAwaitable task)
    {
        ConfiguredTaskAwaitable.ConfiguredTaskAwaiter awaiter = task.GetAwaiter();
        while (!awaiter.IsCompleted)
            await Promise.Yield();
    }

    private static async Promise ForgetInternal(Promise promise)
    {
        try
        {
            await promise;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }

    private static async Promise ForgetInternal<T>(Promise<T> promise)
    {
        try
        {
            await promise;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }

    private static async Promise ContinueWithOnMainThreadInternal(Promise promise, Action? onCompleted)
    {
        await promise;
        onCompleted?.Invoke();
    }

    private static async Promise ContinueWithOnMainThreadInternal<T>(Promise<T> promise, Action<T>? onCompleted)
    {
        T result = await promise;
        onCompleted?.Invoke(result);
    }
}
