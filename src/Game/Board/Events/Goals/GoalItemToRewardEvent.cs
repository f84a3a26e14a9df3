using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Goal items of a match have been taken into its reward and are to be counted.</summary>
public struct GoalItemToRewardEvent(List<SingularGoalItem> batches) : IEvent
{
    public bool IsConsumed { get; set; }

    public List<SingularGoalItem> Batches { get; } = batches;
}
