using System.Runtime.CompilerServices;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>
/// The pool of one kind of method. Waiting costs no allocation once it is large enough. There are hundreds of kinds, and
/// each has this code compiled for itself, so the base does whatever is the same for all.
/// </summary>
internal sealed class StateMachineRunner<TStateMachine> : StateMachineRunner
    where TStateMachine : IAsyncStateMachine
{
    private static StateMachineRunner<TStateMachine>? s_instance;

    private TStateMachine?[] m_stateMachines = new TStateMachine?[4];

    public static StateMachineRunner<TStateMachine> GetOrCreate() => s_instance ?? Create();

    public StateMachineHandle Add(ref TStateMachine stateMachine)
    {
        StateMachineHandle handle = TakeSlot();
        if (handle.Index == m_stateMachines.Length)
            Array.Resize(ref m_stateMachines, 2 * handle.Index);
        m_stateMachines[handle.Index] = stateMachine;
        return handle;
    }

    protected override void Run(StateMachineHandle handle) => Take(handle).MoveNext();

    protected override void Remove(StateMachineHandle handle) => Take(handle);

    private static StateMachineRunner<TStateMachine> Create()
    {
        StaticLifetimeUtility.RegisterDisposeCallback(static () => s_instance = null);
        return s_instance = new StateMachineRunner<TStateMachine>();
    }

    /// <summary>Frees the slot first, because the method may wait again while it runs.</summary>
    private TStateMachine Take(StateMachineHandle handle)
    {
        FreeSlot(handle);
        TStateMachine stateMachine = m_stateMachines[handle.Index]!;
        m_stateMachines[handle.Index] = default;
        return stateMachine;
    }
}
