namespace Tallbrook.Framework.Async;

/// <summary>A step made of a callback; it always runs.</summary>
public sealed class ActionSequence(ActionSequenceDelegate action) : ISequence
{
    public Promise ExecuteSequenceAsync() => action();

    public bool CanExecuteSequence() => true;
}
