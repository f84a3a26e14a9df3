namespace Tallbrook.Framework.Async;

/// <summary>Names a method that waits in the pool of its kind.</summary>
public readonly struct StateMachineHandle(int runnerIndex, int index, int version)
{
    public int RunnerIndex { get; } = runnerIndex;

    public int Index { get; } = index;

    public int Version { get; } = version;
}
