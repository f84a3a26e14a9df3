namespace Tallbrook.Framework.Async;

public readonly struct PromiseAwaiter(Promise promise) : IPromiseAwaiter
{
    /// <summary>Asking marks the promise as awaited, so that it keeps its outcome until <see cref="GetResult"/>.</summary>
    public bool IsCompleted
    {
        get
        {
            promise.MarkAwaited();
            return promise.HasLocalResult || promise.Source!.GetIsCompleted(promise.Handle);
        }
    }

    public void GetResult()
    {
        if (!promise.HasLocalResult)
            promise.Source!.DeletePromise(promise.Handle);
    }

    public void SetStateMachineHandle(StateMachineHandle stateMachineHandle) =>
        promise.Source!.RegisterStateMachine(promise.Handle, stateMachineHandle);

    /// <summary>Does nothing: a promise resumes only methods that return a promise.</summary>
    public void OnCompleted(Action continuation)
    {
    }

    /// <inheritdoc cref="OnCompleted"/>
    public void UnsafeOnCompleted(Action continuation)
    {
    }
}
