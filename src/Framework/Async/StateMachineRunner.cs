using System.Runtime.CompilerServices;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Async;

/// <summary>Keeps the asynchronous methods that wait for a promise. Main thread only.</summary>
public abstract class StateMachineRunner
{
    private readonly Stack<int> m_freeList = new(4);
    private int[] m_versions = new int[4];
    private int m_count;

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

    protected StateMachineHandle TakeSlot()
    {
        if (!m_freeList.TryPop(out int index))
        {
            if (m_count == m_versions.Length)
                Array.Resize(ref m_versions, 2 * m_count);
            index = m_count++;
        }

        return new StateMachineHandle(this, index, ++m_versions[index]);
    }

    protected void FreeSlot(StateMachineHandle handle)
    {
        if ((uint)handle.Index >= (uint)m_count || m_versions[handle.Index] != handle.Version)
            throw new InvalidOperationException($"Invalid state machine handle: {handle}");
        m_versions[handle.Index]++;
        m_freeList.Push(handle.Index);
    }
}
