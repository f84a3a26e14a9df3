using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Starts a level, in place of the one that is running.</summary>
public struct SessionStartRequest(LevelV2? level, GameSessionTriggerType triggerType) : IEvent
{
    public SessionStartRequest(GameSessionTriggerType triggerType)
        : this(null, triggerType)
    {
    }

    public bool IsConsumed { get; set; }

    /// <summary>The next level of the player's sequence if there is none.</summary>
    public LevelV2? Level { get; } = level;

    public GameSessionTriggerType TriggerType { get; } = triggerType;
}
