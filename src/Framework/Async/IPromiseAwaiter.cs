using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Async;

/// <summary>
/// What a method that returns a promise can await. Anything else, library tasks above all, is refused by the compiler
/// and goes through <see cref="PromiseExtensions.ToPromise(Task)"/>.
/// </summary>
public interface IPromiseAwaiter : ICriticalNotifyCompletion
{
    /// <summary>Says which method goes on when the promise completes.</summary>
    void SetStateMachineHandle(StateMachineHandle stateMachineHandle);
}
