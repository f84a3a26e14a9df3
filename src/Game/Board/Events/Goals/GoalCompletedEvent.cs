using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>All items of a goal are collected.</summary>
public struct GoalCompletedEvent(int chainId, GoalFlags flags) : IEvent
{
    public bool IsConsumed { get; set; }

    public int ChainId { get; } = chainId;

    public GoalFlags Flags { get; } = flags;
}
