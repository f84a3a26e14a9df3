using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Flow;

/// <summary>Ends the level, won or lost, once the board has come to rest.</summary>
public sealed class LevelCompletionManager : GameSystem<LevelCompletionManager>
{
    public bool HasBlockers => throw new NotImplementedException();

    /// <summary>Puts the end off. A blocker is reported and dropped after 4 seconds.</summary>
    /// <param name="removeAfterMs">Ends it by itself, in the session's time.</param>
    public void AddBlocker(object blocker, long? removeAfterMs = null) => throw new NotImplementedException();

    /// <summary>Removes it once, if it is there.</summary>
    public void RemoveBlocker(object blocker) => throw new NotImplementedException();

    public void SetMovesAvailable(bool available) => throw new NotImplementedException();

    public void SetGoalsDone(bool done) => throw new NotImplementedException();

    /// <summary>Loses the level as soon as the cascade has ended.</summary>
    public Promise NotifyLevelFail() => throw new NotImplementedException();
}
