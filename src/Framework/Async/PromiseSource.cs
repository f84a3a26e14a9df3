namespace Tallbrook.Framework.Async;

/// <summary>Knows the state of the promises that it handed out. Main thread only.</summary>
public abstract class PromiseSource
{
    /// <summary>True for a promise that is no longer known, too.</summary>
    public abstract bool GetIsCompleted(PromiseHandle promiseHandle);

    /// <summary>Sets the one method that goes on when the promise completes. An earlier one never goes on.</summary>
    public abstract void RegisterStateMachine(PromiseHandle promiseHandle, StateMachineHandle stateMachineHandle);

    /// <summary>Forgets the promise. A method that waits for it never goes on.</summary>
    public abstract void DeletePromise(PromiseHandle promiseHandle);

    public abstract bool GetIsAwaited(PromiseHandle promiseHandle);

    public abstract void SetIsAwaited(PromiseHandle promiseHandle, bool isAwaited);
}
