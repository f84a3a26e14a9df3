namespace Tallbrook.Framework.Async;

/// <summary>One step of a <see cref="Sequence"/>.</summary>
public interface ISequence
{
    /// <summary>Names the step in the log. The name of a component serves.</summary>
    string Name => "unknown";

    /// <summary>The promise completes when the step is done.</summary>
    Promise ExecuteSequenceAsync();

    /// <summary>Whether the step wants to run now.</summary>
    bool CanExecuteSequence();
}
