using System.Collections;

namespace Tallbrook.Framework.Async;

/// <summary>As an enumerator it has steps until the promise has ended, so a routine can wait for it.</summary>
public readonly struct PromiseAwaiter<T>(Promise<T> promise) : IPromiseAwaiter, IEnumerator
{
    /// <inheritdoc cref="PromiseAwaiter.IsCompleted"/>
    public bool IsCompleted => new PromiseAwaiter(promise).IsCompleted;

    public object Current => 0;

    public bool MoveNext() => !IsCompleted;

    public void Reset()
    {
    }

    public PromiseAwaiter<T> GetEnumerator() => this;

    public T GetResult()
    {
        if (promise.HasLocalResult)
            return promise.LocalResult;
        PromiseResult<T>.TryConsume(promise, out T? result);
        promise.Source!.DeletePromise(promise.Handle);
        return result!;
    }

    public void SetStateMachineHandle(StateMachineHandle stateMachineHandle) =>
        new PromiseAwaiter(promise).SetStateMachineHandle(stateMachineHandle);

    /// <inheritdoc cref="PromiseAwaiter.OnCompleted"/>
    public void OnCompleted(Action continuation)
    {
    }

    /// <inheritdoc cref="PromiseAwaiter.OnCompleted"/>
    public void UnsafeOnCompleted(Action continuation)
    {
    }
}
