using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>
/// Runs the methods that return a <see cref="Promise"/>; the compiler calls it. Such a method runs inside the call up
/// to its first wait, and later inside whatever completes the awaited promise. Its failures are logged and never
/// reach its caller.
/// </summary>
public struct AsyncPromiseMethodBuilder
{
    private Type m_stateMachineType;

    public Promise Task { get; private set; }

    public static AsyncPromiseMethodBuilder Create() => default;

    public void Start<TStateMachine>(ref TStateMachine stateMachine)
        where TStateMachine : IAsyncStateMachine
    {
        m_stateMachineType = typeof(TStateMachine);
        Task = PromiseSourceFactory.GetOrCreate<MethodCompletionPromiseSource>().AllocatePromise(0);
        try
        {
            stateMachine.MoveNext();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Async Promise method ({m_stateMachineType.Name}) threw an exception.", exception));
        }
    }

    public readonly void AwaitOnCompleted<TAwaiter, TStateMachine>(ref TAwaiter awaiter, ref TStateMachine stateMachine)
        where TAwaiter : IPromiseAwaiter
        where TStateMachine : IAsyncStateMachine => awaiter.SetStateMachineHandle(StateMachineRunner.Register(ref stateMachine));

    public readonly void AwaitUnsafeOnCompleted<TAwaiter, TStateMachine>(ref TAwaiter awaiter, ref TStateMachine stateMachine)
        where TAwaiter : IPromiseAwaiter
        where TStateMachine : IAsyncStateMachine => awaiter.SetStateMachineHandle(StateMachineRunner.Register(ref stateMachine));

    public void SetResult()
    {
        Task = new Promise(Task.Source, Task.Handle, hasLocalResult: true);
        CompleteMethod();
    }

    public void SetException(Exception exception)
    {
        if (TryReport(exception, m_stateMachineType))
            SetResult();
    }

    /// <summary>Unused: a waiting method lies in a pool and needs no box.</summary>
    public readonly void SetStateMachine(IAsyncStateMachine stateMachine)
    {
    }

    /// <summary>Logs the failure of a method. False if the method ends without completing its promise.</summary>
    internal static bool TryReport(Exception exception, Type stateMachineType)
    {
        if (exception is AbortContinuationException)
        {
            Log.Warning("Abort continuation.");
            return false;
        }

        Log.Exception(new InvalidOperationException($"Async Promise method ({stateMachineType.Name}) threw an exception: {exception}"));
        return true;
    }

    private readonly void CompleteMethod()
    {
        var source = (MethodCompletionPromiseSource)Task.Source!;
        if (source.GetIsAwaited(Task.Handle))
            source.CompleteMethodCompletionPromise(Task.Handle);
        else
            source.DeletePromise(Task.Handle);
    }
}
