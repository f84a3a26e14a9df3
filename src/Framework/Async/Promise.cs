using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Async;

/// <summary>
/// What an asynchronous method of the game returns. It is awaited once, in a method that returns a promise itself, or
/// ended with <see cref="PromiseExtensions.Forget(Promise)"/>. Main thread only.
/// </summary>
[AsyncMethodBuilder(typeof(AsyncPromiseMethodBuilder))]
public readonly partial struct Promise : IPromise
{
    internal Promise(PromiseSource? source, PromiseHandle handle, bool hasLocalResult)
    {
        Source = source;
        Handle = handle;
        HasLocalResult = hasLocalResult;
    }

    /// <summary>Knows whether the work is done, unless the promise has a local result.</summary>
    public PromiseSource? Source { get; }

    public PromiseHandle Handle { get; }

    /// <summary>The work was done before the promise was handed out.</summary>
    public bool HasLocalResult { get; }

    public static Promise Resolved() => new(null, default, hasLocalResult: true);

    public static Promise<T> Resolved<T>(T result) => new(null, default, hasLocalResult: true, result);

    internal void MarkAwaited()
    {
        if (!HasLocalResult)
            Source!.SetIsAwaited(Handle, true);
    }
}
