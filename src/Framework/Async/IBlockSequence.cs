namespace Tallbrook.Framework.Async;

/// <summary>A step that may hold up the player or hold rewards.</summary>
public interface IBlockSequence : ISequence
{
    /// <summary>Whether the step, when run, shows something that the player has to wait for.</summary>
    bool WillExecuteBlockAction();

    /// <summary>
    /// Grants at once what the step would have granted if it had run now. Called when the player has cut the steps short to begin a level, on
    /// every step, also on those that aren't due.
    /// </summary>
    void CollectAllSequenceRewards();
}
