namespace Tallbrook.Framework.Async;

/// <summary>Names a method that waits in the pool of its kind.</summary>
public readonly struct StateMachineHandle(StateMachineRunner runner, int index, int version)
{
    public StateMachineRunner Runner { get; } = runner;

    public int Index { get; } = index;

    public int Version { get; } = version;
}
