using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The cells' background is about to be built.</summary>
public struct BeforeBoardMeshGeneratedEvent : IEvent
{
    public BeforeBoardMeshGeneratedEvent()
    {
    }

    public bool IsConsumed { get; set; }

    /// <summary>The cells to be left open, filled in by whoever covers them.</summary>
    public int[] TransparentCells { get; set; } = [];
}

/// <summary>Something on the board moves again.</summary>
public struct BoardDestabilizedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Something on the board has changed.</summary>
public record struct BoardDirtyEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>One fixed step of the board's time.</summary>
public struct BoardFixedUpdateEvent(long deltaTimeMs) : IEvent
{
    public bool IsConsumed { get; set; }

    public long DeltaTimeMs { get; } = deltaTimeMs;
}

/// <summary>One frame, after the engine's late updates.</summary>
public struct BoardLateUpdateEvent(float deltaTime) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>In seconds.</summary>
    public float DeltaTime { get; } = deltaTime;
}

/// <summary>
/// The board has come to rest. The cascade manager hears it before everybody else and consumes it if the cascade goes on.
/// </summary>
public struct BoardStabilizedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>
/// One frame, before the engine's updates. The time is scaled and never longer or shorter than a frame may count.
/// </summary>
public struct BoardUpdateEvent(float deltaTime) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>In seconds.</summary>
    public float DeltaTime { get; } = deltaTime;
}

/// <summary>The board has changed since the last time this was sent; at most once a frame.</summary>
public struct BoardVersionChangedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The level's board is to be set up. The first items are placed by the handler of the highest priority.</summary>
public struct InitializeBoardEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The board has slid in and the player may begin.</summary>
public struct InitializeBoardPlayableEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>An item's graphic is in place. Sent to the item's slot, to the item, then to all.</summary>
public struct InitializeGraphicsEvent(Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;
}

/// <summary>The background of a cell has changed.</summary>
public struct OnBoardBGStatusChangedEvent(int cellIndex) : IEvent
{
    public bool IsConsumed { get; set; }

    public int CellIndex { get; } = cellIndex;
}

/// <summary>Asks for the game mode and the level that would be played next.</summary>
[PublicAPI]
public struct SessionInfoRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public GameModeAsset? GameModeAsset { get; set; }

    public LevelV2? NextLevel { get; set; }
}

/// <summary>A level is ready. Whoever wants to hear how it ends listens on the session's own bus from now on.</summary>
public struct SessionInitializedEvent(GameSession session) : IEvent
{
    public bool IsConsumed { get; set; }

    public GameSession Session { get; } = session;
}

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

/// <summary>A level has been started.</summary>
public struct SessionStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
