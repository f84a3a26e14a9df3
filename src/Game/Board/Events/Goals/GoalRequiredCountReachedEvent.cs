using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>As many items of the goal exist as are still wanted.</summary>
public struct GoalRequiredCountReachedEvent(int chainId, GoalFlags flags) : IEvent
{
    public bool IsConsumed { get; set; }

    public int ChainId { get; } = chainId;

    public GoalFlags Flags { get; } = flags;
}
