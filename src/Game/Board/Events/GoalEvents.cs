using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>An item of a treasure map has arrived.</summary>
public struct CollectItemEvent(Item item, ChainId chainId) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public ChainId ChainId { get; } = chainId;
}

/// <summary>All items of a goal are collected.</summary>
public struct GoalCompletedEvent(int chainId, GoalFlags flags) : IEvent
{
    public bool IsConsumed { get; set; }

    public int ChainId { get; } = chainId;

    public GoalFlags Flags { get; } = flags;
}

/// <summary>Goal items of a match have been taken into its reward and are to be counted.</summary>
public struct GoalItemToRewardEvent(List<SingularGoalItem> batches) : IEvent
{
    public bool IsConsumed { get; set; }

    public List<SingularGoalItem> Batches { get; } = batches;
}

/// <summary>A collected item has arrived at its counter.</summary>
public struct GoalReachedUITargetEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>As many items of the goal exist as are still wanted.</summary>
public struct GoalRequiredCountReachedEvent(int chainId, GoalFlags flags) : IEvent
{
    public bool IsConsumed { get; set; }

    public int ChainId { get; } = chainId;

    public GoalFlags Flags { get; } = flags;
}

/// <summary>The moves that are left earn their reward without being shown.</summary>
public struct MoveLeftAnimationCancelledEvent(float scoreMultiplier) : IEvent
{
    public bool IsConsumed { get; set; }

    public float ScoreMultiplier { get; } = scoreMultiplier;
}

/// <summary>The player has used a move.</summary>
public struct MoveUsedEvent(int movesLeftAfterUse) : IEvent
{
    public bool IsConsumed { get; set; }

    public int MovesLeftAfterUse { get; } = movesLeftAfterUse;
}

/// <summary>The number of moves left has been set.</summary>
public struct MovesLeftChangedEvent(int movesLeft) : IEvent
{
    public bool IsConsumed { get; set; }

    public int MovesLeft { get; } = movesLeft;
}

/// <summary>The cascade that the moves left had set off has ended.</summary>
public struct RemainingMovesCascadeEnded : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A goal item that has gone from the board and is still to be counted.</summary>
/// <param name="DestroyerId"><see cref="BombDamageDealer.DestroyerId"/> for the damage of blasts: such items fly together.</param>
public readonly record struct SingularGoalItem(int ChainId, int TemplateId, int SlotIndex, int DestroyerId);

/// <summary>
/// All goals are done. Sent on the global bus, then on the board's, and again at every later arrival of a goal item.
/// </summary>
public struct WinConditionsSatisfiedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
