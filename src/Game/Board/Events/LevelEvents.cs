using Tallbrook.Board.Flow;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player wants no more moves. Sent on the global bus.</summary>
public struct AddMovesPopUpClosedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The special pieces that were left on the won board have fired.</summary>
public struct LevelEndRewardsTriggered : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The level is lost; more moves can still bring it back.</summary>
public struct LevelFailEvent(bool isFromQuit) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>Whether the player gave up.</summary>
    public bool IsFromQuit { get; } = isFromQuit;
}

/// <summary>A lost level goes on.</summary>
public struct LevelFail_AddMovesEvent(int addedMoves) : IEvent
{
    public bool IsConsumed { get; set; }

    public int AddedMoves { get; } = addedMoves;
}

/// <summary>A session ends because the player left it. Sent on the global bus.</summary>
public struct LevelQuitEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The level is over and won.</summary>
public struct LevelSuccessEvent(int completedLevel) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The number of the level.</summary>
    public int CompletedLevel { get; } = completedLevel;
}

/// <summary>The won level's result covers the board.</summary>
public struct LevelSuccessPopupShown : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The level is won and the moves that are left earn their reward now.</summary>
public struct LevelSuccessWithMovesLeftEvent(int movesLeft) : IEvent
{
    public bool IsConsumed { get; set; }

    public int MovesLeft { get; } = movesLeft;
}

/// <summary>A sequence of levels has been downloaded.</summary>
public struct ManifestDownloadedEvent(string manifestId) : IEvent
{
    public bool IsConsumed { get; set; }

    public string ManifestId { get; } = manifestId;
}

/// <summary>The level is won. Sent on the global bus.</summary>
public struct TriggerLevelCompletedPopUpEvent(int leftMoves) : IEvent
{
    public bool IsConsumed { get; set; }

    public int LeftMoves { get; } = leftMoves;
}

/// <summary>The first tutorial of the level begins.</summary>
public struct TutorialStartEvent(Tutorial tutorial) : IEvent
{
    public bool IsConsumed { get; set; }

    public Tutorial Tutorial { get; } = tutorial;
}

/// <summary>A tutorial has ended.</summary>
public struct TutorialStepEvent(Tutorial tutorial, int step) : IEvent
{
    public bool IsConsumed { get; set; }

    public Tutorial Tutorial { get; } = tutorial;

    /// <summary>Its place among the level's tutorials.</summary>
    public int Step { get; } = step;
}

/// <summary>The last tutorial of the level has ended.</summary>
public struct TutorialsCompletedEvent(int tutorialCount) : IEvent
{
    public bool IsConsumed { get; set; }

    public int TutorialCount { get; } = tutorialCount;
}
