using Tallbrook.Board.Events;

namespace Tallbrook.Board.Flow;

/// <summary>Destroyed items of one chain that are still to fly to their goal.</summary>
internal sealed class GoalItemBatch
{
    /// <summary>They set out in the next frame.</summary>
    public List<SingularGoalItem> Items { get; } = [];

    /// <summary>They wait until others have set out.</summary>
    public List<SingularGoalItem> HeldItems { get; } = [];

    public void ReleaseHeldItems()
    {
        Items.AddRange(HeldItems);
        HeldItems.Clear();
    }

    public void Clear()
    {
        Items.Clear();
        HeldItems.Clear();
    }
}
