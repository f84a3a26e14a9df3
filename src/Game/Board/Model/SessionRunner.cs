using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Starts and ends sessions, one at a time.</summary>
public sealed class SessionRunner : SingletonBehaviour<SessionRunner>
{
    public GameSession? CurrentSession { get; private set; }

    public GameModeAsset CurrentModeAsset => throw new NotImplementedException();

    public void StartLevel(LevelV2 level, GameSessionTriggerType triggerType) => throw new NotImplementedException();

    /// <param name="quit">Whether the player leaves the level unfinished.</param>
    /// <param name="appQuit">Whether the program ends.</param>
    public void EndSession(bool quit, bool appQuit) => throw new NotImplementedException();

    /// <summary>Starts the next level of the player's sequence after a won one.</summary>
    public void ContinueSuccess(bool incrementLevel, GameSessionTriggerType triggerType) => throw new NotImplementedException();

    /// <summary>Starts the same level again, a moment later.</summary>
    public void ContinueFail() => throw new NotImplementedException();

    public void Next() => throw new NotImplementedException();

    public void Prev() => throw new NotImplementedException();

    public void Restart() => throw new NotImplementedException();
}
