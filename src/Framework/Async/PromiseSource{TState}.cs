/*
 * Keeps promises in an array of reusable slots, where a handle names a slot and its version.
 * AllocatePromise takes a slot, and a derived source later calls CompletePromise, which resumes
 * the waiting method; that method's GetResult calls DeletePromise, which frees the slot. If no
 * method has registered by then, the entry stays completed until it is deleted. Operations on a
 * promise compare versions first, so a handle that outlived its promise can't change the slot's
 * next user.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Async;

/// <summary>
/// A table of promises. A derived source decides when one of them completes; what it has to remember for that is the
/// promise's state.
/// </summary>
public abstract class PromiseSource<TState> : PromiseSource
{
    private Entry[] m_entries = new Entry[128];
    /// <summary>
    /// Slots from this index on have never been used. It never shrinks, so it bounds the Ids handed
    /// out.
    /// </summary>
    private int m_count;
    /// <summary>
    /// Head of the chain of free slots, meaningful only while m_freeCount is above 0, since the
    /// last Index in the chain is no end mark. Deleting 3 and then 7 makes 7 the head with Index 3,
    /// so 7 is reused first.
    /// </summary>
    private int m_freeList;
    private int m_freeCount;

    public Promise AllocatePromise(in TState state)
    {
        int index;
        if (m_freeCount > 0)
        {
            index = m_freeList;
            m_freeList = m_entries[index].Index;
            m_freeCount--;
        }
        else
        {
            if (m_count == m_entries.Length)
                Array.Resize(ref m_entries, 2 * m_count);
            index = m_count++;
        }

        ref Entry entry = ref m_entries[index];
        entry.IsValid = true;
        entry.Index = index;
        // Turns even into odd: a new slot gets 1, deletion makes it 2 and reuse 3, so a handle
        // with version 1 no longer matches.
        entry.Version++;
        entry.State = state;
        return new Promise(this, entry.PromiseHandle, hasLocalResult: false);
    }

    public bool IsValid(PromiseHandle promiseHandle) => IsCurrent(in GetEntry(promiseHandle), promiseHandle);

    /// <summary>The entry in place, whatever became of it. The reference holds until the next promise is allocated.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The source never had such an entry.</exception>
    public ref Entry GetEntry(PromiseHandle promiseHandle)
    {
        // The cast turns a negative Id into a huge number, so one comparison checks both ends.
        if ((uint)promiseHandle.Id >= (uint)m_count)
            throw new ArgumentOutOfRangeException(nameof(promiseHandle), promiseHandle.Id, $"Invalid promise handle, count: {m_count}");
        return ref m_entries[promiseHandle.Id];
    }

    /// <summary>Visits the pending promises, those that are allocated meanwhile too.</summary>
    public EntryIterator GetNonCompletedEntries() => new(this);

    public override bool GetIsCompleted(PromiseHandle promiseHandle)
    {
        ref Entry entry = ref GetEntry(promiseHandle);
        return !IsCurrent(in entry, promiseHandle) || entry.IsCompleted;
    }

    public override bool GetIsAwaited(PromiseHandle promiseHandle)
    {
        ref Entry entry = ref GetEntry(promiseHandle);
        if (IsCurrent(in entry, promiseHandle))
            return entry.IsAwaited;
        EngineLog.Exception(new InvalidOperationException($"Internal | GetIsAwaited: {promiseHandle} is invalid"));
        return false;
    }

    public override void SetIsAwaited(PromiseHandle promiseHandle, bool isAwaited)
    {
        ref Entry entry = ref GetEntry(promiseHandle);
        if (IsCurrent(in entry, promiseHandle))
        {
            entry.IsAwaited = isAwaited;
            return;
        }

        // A handle with version 1 whose slot is at 2 or more was deleted already, mostly by a
        // first await. A default handle gets no reason.
        string reason = promiseHandle.IsValid && entry.Version > promiseHandle.Version ? "Duplicate await or await after finish." : "";
        EngineLog.Warning($"Internal | SetIsAwaited: {promiseHandle} is invalid. {reason}");
    }

    public override void RegisterStateMachine(PromiseHandle promiseHandle, StateMachineHandle stateMachineHandle)
    {
        ref Entry entry = ref GetEntry(promiseHandle);
        if (IsCurrent(in entry, promiseHandle))
            entry.StateMachineHandle = stateMachineHandle;
        else
            EngineLog.Exception(new InvalidOperationException($"Internal | RegisterStateMachine: {promiseHandle} is invalid"));
    }

    public override void DeletePromise(PromiseHandle promiseHandle)
    {
        ref Entry entry = ref GetEntry(promiseHandle);
        if (!IsCurrent(in entry, promiseHandle))
            return;
        // A method still waiting here could never be resumed once the entry is gone, so its
        // registration goes too.
        if (entry.StateMachineHandle is { } stateMachineHandle)
            StateMachineRunner.Unregister(stateMachineHandle);
        // Starting from a blank entry drops the state and clears the flags for the next user; only
        // the version carries on, now even.
        entry = new Entry { Version = entry.Version + 1, Index = m_freeList };
        m_freeList = promiseHandle.Id;
        m_freeCount++;
    }

    /// <summary>Resumes the method that waits, inside this call. Its await deletes the entry.</summary>
    protected void CompletePromise(PromiseHandle promiseHandle)
    {
        ref Entry entry = ref GetEntry(promiseHandle);
        if (!IsCurrent(in entry, promiseHandle))
        {
            EngineLog.Warning($"Internal | {promiseHandle} is invalid");
            return;
        }

        if (entry.IsCompleted)
        {
            EngineLog.Exception(new InvalidOperationException($"Internal | {promiseHandle} is already completed"));
            return;
        }

        entry.IsCompleted = true;
        if (entry.StateMachineHandle is not { } stateMachineHandle)
            return;
        // Cleared before the method runs, because its GetResult deletes this entry and would
        // otherwise unregister the method in the middle of its run. The entry reference must not
        // be used after the call, which may free the slot or allocate promises and replace the
        // array.
        entry.StateMachineHandle = null;
        StateMachineRunner.RunAndDispose(stateMachineHandle);
    }

    /// <summary>
    /// The default handle has version 0 and never matches, as entries in use have odd versions.
    /// </summary>
    private static bool IsCurrent(in Entry entry, PromiseHandle promiseHandle) =>
        entry.IsValid && entry.Version == promiseHandle.Version;

    public struct Entry
    {
        public TState State;

        internal StateMachineHandle? StateMachineHandle;

        /// <summary>Of a free entry: the next free one.</summary>
        internal int Index;

        public readonly PromiseHandle PromiseHandle => new(Index, Version);

        /// <summary>Odd while the entry is in use, even while it is free.</summary>
        public int Version { get; internal set; }

        public bool IsValid { get; internal set; }

        public bool IsCompleted { get; internal set; }

        public bool IsAwaited { get; internal set; }
    }

    /// <summary>
    /// Holds only an index and reads the array anew at each access, so the loop body may allocate
    /// promises even if that replaces the array.
    /// </summary>
    public struct EntryIterator(PromiseSource<TState> source)
    {
        private int m_index = -1;

        /// <inheritdoc cref="GetEntry"/>
        public readonly ref Entry Current => ref source.m_entries[m_index];

        public readonly EntryIterator GetEnumerator() => this;

        public bool MoveNext()
        {
            // The count is read at each step, so appended entries are still reached; a promise put
            // into a free slot behind the index waits for the next pass.
            while (++m_index < source.m_count)
            {
                ref Entry entry = ref Current;
                if (entry.IsValid && !entry.IsCompleted)
                    return true;
            }

            return false;
        }
    }
}
