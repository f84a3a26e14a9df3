using System.Runtime.CompilerServices;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>The pool of one kind of method. Waiting costs no allocation once it is large enough.</summary>
internal sealed class StateMachineRunner<TStateMachine> : StateMachineRunner
    where TStateMachine : IAsyncStateMachine
{
    private static StateMachineRunner<TStateMachine>? s_instance;

    private readonly Stack<int> m_freeList = new(4);
    private (int Version, TStateMachine? StateMachine)[] m_slots = new (int, TStateMachine?)[4];
    private int m_count;

    public static StateMachineRunner<TStateMachine> GetOrCreate() => s_instance ?? Create();

    public StateMachineHandle Add(ref TStateMachine stateMachine)
    {
        if (!m_freeList.TryPop(out int index))
        {
            if (m_count == m_slots.Length)
                Array.Resize(ref m_slots, 2 * m_count);
            index = m_count++;
        }

        ref (int Version, TStateMachine? StateMachine) slot = ref m_slots[index];
        slot.Version++;
        slot.StateMachine = stateMachine;
        return new StateMachineHandle(this, index, slot.Version);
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
        if ((uint)handle.Index >= (uint)m_count || m_slots[handle.Index].Version != handle.Version)
            throw new InvalidOperationException($"Invalid state machine handle: {handle}");
        ref (int Version, TStateMachine? StateMachine) slot = ref m_slots[handle.Index];
        TStateMachine stateMachine = slot.StateMachine!;
        slot.Version++;
        slot.StateMachine = default;
        m_freeList.Push(handle.Index);
        return stateMachine;
    }
}
