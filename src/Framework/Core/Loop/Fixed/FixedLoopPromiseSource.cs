using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>The waits on fixed loops. A wait begins when a method awaits it.</summary>
public sealed class FixedLoopPromiseSource : PromiseSource<FixedLoopPromiseSource.State>
{
    public override void RegisterStateMachine(PromiseHandle promiseHandle, StateMachineHandle stateMachineHandle)
    {
        base.RegisterStateMachine(promiseHandle, stateMachineHandle);
        State state = GetEntry(promiseHandle).State;
        ContextParams cp = new(this);
        cp.SetRawData(promiseHandle);
        state.FixedLoop.RunDelayed(state.DelayMs, cp, Complete);
    }

    /// <summary>Nobody has to wait for a loop that has ended.</summary>
    public override bool GetIsCompleted(PromiseHandle promiseHandle) =>
        GetEntry(promiseHandle).State.FixedLoop is { IsDisposed: true } || base.GetIsCompleted(promiseHandle);

    /// <summary>Lets the methods go on that wait for a loop as it ends.</summary>
    internal void Release(FixedLoop fixedLoop)
    {
        foreach (ref Entry entry in GetNonCompletedEntries())
        {
            if (entry.State.FixedLoop == fixedLoop && entry.StateMachineHandle is not null)
                CompletePromise(entry.PromiseHandle);
        }
    }

    private static void Complete(FixedLoop timer, ref ContextParams cp, int step, long now, ref long repeat) =>
        ((FixedLoopPromiseSource)cp.Context1!).CompletePromise(cp.GetRawData<PromiseHandle>());

    public readonly record struct State(FixedLoop FixedLoop, long DelayMs);
}
