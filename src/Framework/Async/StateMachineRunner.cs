using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Async;

/// <summary>Keeps the asynchronous methods that wait for a promise. Main thread only.</summary>
public abstract class StateMachineRunner
{
    /// <summary>Keeps a copy of the method in its present state.</summary>
    public static StateMachineHandle Register<TStateMachine>(ref TStateMachine stateMachine)
        where TStateMachine : IAsyncStateMachine => StateMachineRunner<TStateMachine>.GetOrCreate().Add(ref stateMachine);

    /// <summary>Runs the method up to its next wait or its end.</summary>
    public static void RunAndDispose(StateMachineHandle stateMachineHandle) => stateMachineHandle.Runner.Run(stateMachineHandle);

    /// <summary>Forgets the method without running it. Failures are logged.</summary>
    public static void Unregister(StateMachineHandle stateMachineHandle)
    {
        try
        {
            stateMachineHandle.Runner.Remove(stateMachineHandle);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Failed to unregister state machine {stateMachineHandle.Runner} / {stateMachineHandle.Index}", exception));
        }
    }

    protected abstract void Run(StateMachineHandle handle);

    protected abstract void Remove(StateMachineHandle handle);
}
