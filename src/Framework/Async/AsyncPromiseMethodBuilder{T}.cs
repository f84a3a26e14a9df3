/*
 * Carries an async method from its start to its result. Start allocates a promise and runs the
 * method to its first wait; each wait registers the state machine and gives its handle to the
 * awaiter. SetResult and SetException end in CompleteMethod, which either wakes the awaiting
 * method or deletes the promise.
 */
using System.Runtime.CompilerServices;

namespace Tallbrook.Framework.Async;

/// <summary>
/// Runs the methods that return a <see cref="Promise{T}"/> as <see cref="AsyncPromiseMethodBuilder"/> does those
/// without a result. After a failure the result is the default value.
/// </summary>
public struct AsyncPromiseMethodBuilder<T>
{
    private Type m_stateMachineType;

    public Promise<T> Task { get; private set; }

    public static AsyncPromiseMethodBuilder<T> Create() => default;

    public void Start<TStateMachine>(ref TStateMachine stateMachine)
        where TStateMachine : IAsyncStateMachine
    {
        m_stateMachineType = typeof(TStateMachine);
        // Must precede MoveNext, which may run to the end and need the source and handle in
        // SetResult.
        Task = PromiseSourceFactory.GetOrCreate<MethodCompletionPromiseSource>().AllocatePromise(0).Convert<T>();
        stateMachine.MoveNext();
    }

    public readonly void AwaitOnCompleted<TAwaiter, TStateMachine>(ref TAwaiter awaiter, ref TStateMachine stateMachine)
        where TAwaiter : IPromiseAwaiter
        where TStateMachine : IAsyncStateMachine => awaiter.SetStateMachineHandle(StateMachineRunner.Register(ref stateMachine));

    public readonly void AwaitUnsafeOnCompleted<TAwaiter, TStateMachine>(ref TAwaiter awaiter, ref TStateMachine stateMachine)
        where TAwaiter : IPromiseAwaiter
        where TStateMachine : IAsyncStateMachine => awaiter.SetStateMachineHandle(StateMachineRunner.Register(ref stateMachine));

    public void SetResult(T result)
    {
        // A method that ends without waiting returns this promise, which carries the result itself
        // and so outlives the deleted handle.
        Task = new Promise<T>(Task.Source, Task.Handle, hasLocalResult: true, result);
        CompleteMethod(result);
    }

    public void SetException(Exception exception)
    {
        // After an abort, SetResult is skipped, so nothing that awaits is resumed.
        if (AsyncPromiseMethodBuilder.TryReport(exception, m_stateMachineType))
            SetResult(default!);
    }

    /// <inheritdoc cref="AsyncPromiseMethodBuilder.SetStateMachine"/>
    public readonly void SetStateMachine(IAsyncStateMachine stateMachine)
    {
    }

    private readonly void CompleteMethod(T result)
    {
        var source = (MethodCompletionPromiseSource)Task.Source!;
        if (!source.GetIsAwaited(Task.Handle))
        {
            source.DeletePromise(Task.Handle);
            return;
        }

        // Stored before completion, which may run the awaiting method at once, and that needs the
        // result.
        PromiseResult<T>.Add(Task, result);
        source.CompleteMethodCompletionPromise(Task.Handle);
    }
}
