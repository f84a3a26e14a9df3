using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Async;

/// <summary>Keeps the asynchronous methods that wait for a promise. Main thread only.</summary>
public abstract class StateMachineRunner
{
    private static readonly List<StateMachineRunner> s_runners = new(64);

    protected StateMachineRunner() => s_runners.Add(this);

    protected int RunnerIndex { get; } = s_runners.Count;

    /// <summary>Keeps a copy of the method in its present state.</summary>
    public static StateMachineHandle Register<TStateMachine>(ref TStateMachine stateMachine)
        where TStateMachine : IAsyncStateMachine => StateMachineRunner<TStateMachine>.Instance.Add(ref stateMachine);

    /// <summary>Runs the method up to its next wait or its end.</summary>
    public static void RunAndDispose(StateMachineHandle stateMachineHandle) => GetRunner(stateMachineHandle).Run(stateMachineHandle);

    /// <summary>Forgets the method without running it. Failures are logged.</summary>
    public static void Unregister(StateMachineHandle stateMachineHandle)
    {
        try
        {
            GetRunner(stateMachineHandle).Remove(stateMachineHandle);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Failed to unregister state machine {stateMachineHandle.RunnerIndex} / {stateMachineHandle.Index}", exception));
        }
    }

    protected abstract void Run(StateMachineHandle handle);

    protected abstract void Remove(StateMachineHandle handle);

    private static StateMachineRunner GetRunner(StateMachineHandle handle) =>
        (uint)handle.RunnerIndex < (uint)s_runners.Count
            ? s_runners[handle.RunnerIndex]
            : throw new IndexOutOfRangeException($"Runner index {handle.RunnerIndex} is out of range");
}
