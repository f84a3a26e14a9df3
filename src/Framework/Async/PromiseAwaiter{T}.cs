namespace Tallbrook.Framework.Async;

public readonly struct PromiseAwaiter<T>(Promise<T> promise) : IPromiseAwaiter
{
    /// <inheritdoc cref="PromiseAwaiter.IsCompleted"/>
    public bool IsCompleted => new PromiseAwaiter(promise).IsCompleted;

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
