using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Async;

/// <summary>
/// A <see cref="Promise"/> with a result. The result waits for a late await only after
/// <see cref="PromiseExtensions.Preserve{T}"/>; otherwise a method that ended unawaited leaves the default value.
/// </summary>
[AsyncMethodBuilder(typeof(AsyncPromiseMethodBuilder<>))]
public readonly struct Promise<T> : IPromise<T>
{
    internal Promise(PromiseSource? source, PromiseHandle handle, bool hasLocalResult, T localResult)
    {
        Source = source;
        Handle = handle;
        HasLocalResult = hasLocalResult;
        LocalResult = localResult;
    }

    /// <inheritdoc cref="Promise.Source"/>
    public PromiseSource? Source { get; }

    public PromiseHandle Handle { get; }

    /// <inheritdoc cref="Promise.HasLocalResult"/>
    public bool HasLocalResult { get; }

    public T LocalResult { get; }

    public static implicit operator Promise<T>(T result) => Promise.Resolved(result);

    public static implicit operator Promise(Promise<T> promise) => promise.Convert();
}
