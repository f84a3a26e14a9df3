/*
 * Rates cells for propellers so that they clear the way for items that must reach the bottom.
 * Before a propeller hit, RateColumn walks down from each living item and writes into a temporary
 * array, helped by FindLowestFallBlocker and Inspect. The handler then merges that array into the
 * event's own priorities. Cells are numbered row by row from the bottom, so one step down is minus
 * Width.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Obstacles;

public sealed partial class ReachBottomDestroyComponentManager : IEventHandler<BeforePropellerHitEvent>
{
    /// <summary>
    /// A cell rated for the last step outranks other cells in the way by 0.05, while an obstacle
    /// that needs several hits there falls far behind.
    /// </summary>
    private const float InTheWay = 1f;
    private const float LastInTheWay = 1.05f;
    private const float TakesSeveralHits = 0.05f;
    private const float NotCalculated = -0.01f;
    private const float OverAnObstacle = -0.05f;

    private const BoardFlags FallBlocking = BoardFlags.DisableSlotFall | BoardFlags.DisableSelfFall | BoardFlags.DisableMove;

    /// <summary>Draws propellers to the cells that lie between the items and the bottom.</summary>
    public void OnEventReceived(ref BeforePropellerHitEvent evt)
    {
        if (AliveItemCount == 0)
            return;
        using UArray<float> priorities = new(SlotCount, Allocator.Temp);
        // Cells that no column touches must count as 0 in the merge, whatever the memory held
        // before.
        priorities.AsSpan().Clear();
        foreach (Item item in AliveItems.AsSpan())
            RateColumn(item.Address.Slot, evt.PendingHits, priorities.AsSpan());
        Span<float> merged = evt.AdditionalPriorities.AsSpan();
        // The larger value wins, so a rating can raise what the event brought but not lower it.
        for (int cell = 0; cell < SlotCount; cell++)
            merged[cell] = Math.Max(merged[cell], priorities[cell]);
    }

    /// <summary>Whether something in the cell has a priority of its own for propellers.</summary>
    public bool HasItemWithPriority(int cell)
    {
        foreach (Item item in BoardManager.GetSlotItems(cell))
        {
            if (ItemManager.HasComponent<MultiLevelPropellerData>(item))
                return true;
        }

        return false;
    }

    private void RateColumn(int slot, UArray<int>? pendingHits, Span<float> priorities)
    {
        if (HasObstacle(slot, Layer.Background))
            priorities[slot] = OverAnObstacle;
        int lowestBlocker = FindLowestFallBlocker(slot);
        // With a width of 9, cell 13 lies in row 1 and has only cell 4 below it.
        bool isOneStepAway = slot / Width == 1;
        for (int cell = slot - Width; cell >= 0; cell -= Width)
        {
            if (BoardManager.GetSlotFallThrough(cell))
                continue;
            // The walk ends at a gap in the board, or at another such item, which rates the cells
            // below it in its own turn.
            if (!BoardManager.GetSlotEnabled(cell)
                || BoardManager.AnyFlags(cell, BoardFlags.RenderOutsideBoard)
                || (BoardManager.TryGetItem(cell, Layer.Foreground, out Item front) && AliveItems.Contains(front)))
            {
                return;
            }

            // Cells that already await more than one hit are passed over; without a list of
            // pending hits none are.
            if (BoardManager.GetSlotItems(cell).IsEmpty || pendingHits?[cell] > 1)
                continue;
            bool isObstacle = HasObstacle(cell, Layer.Foreground) || HasObstacle(cell, Layer.Default);
            // Take an item in cell 40 with a width of 9 and its lowest blocker in cell 13. Plain
            // items in 31, 22 and 13 rate 1, but cell 4 gets nothing, as it lies below the
            // blocker. Without a blocker the bound is -1 and lets the whole column through.
            if (!isObstacle && cell >= lowestBlocker && !HasItemWithPriority(cell))
                priorities[cell] = Math.Max(priorities[cell], InTheWay);
            (bool isCalculated, bool takesSeveralHits) = Inspect(cell);
            // Set outright rather than through Max, so it replaces a rating from another column
            // walk.
            if (!isCalculated && (isObstacle || !isOneStepAway))
                priorities[cell] = NotCalculated;
            else if (isOneStepAway)
                priorities[cell] = Math.Max(priorities[cell], isObstacle && takesSeveralHits ? TakesSeveralHits : LastInTheWay);
        }
    }

    /// <returns>A cell below the slot, or -1.</returns>
    private int FindLowestFallBlocker(int slot)
    {
        // Goes upwards from the bottom row and stops short of the slot, so the first find is the
        // lowest and the item itself doesn't count.
        for (int cell = slot % Width; cell < slot; cell += Width)
        {
            foreach (Item item in BoardManager.GetSlotItems(cell))
            {
                if (item.Flags.ContainsAny(FallBlocking) && item.Address.Layer is not (Layer.Background or Layer.Overlay))
                    return cell;
            }
        }

        return -1;
    }

    /// <summary>
    /// Both answers start as true and stay so in a cell without propeller data. One item with
    /// DontCalculate clears the first; one that ignores its level or is at level 1 clears the
    /// second.
    /// </summary>
    private (bool IsCalculated, bool TakesSeveralHits) Inspect(int cell)
    {
        (bool isCalculated, bool takesSeveralHits) = (true, true);
        foreach (Item item in BoardManager.GetSlotItems(cell))
        {
            if (!ItemManager.TryGetComponent(item, out ComponentAccess<MultiLevelPropellerData> data))
                continue;
            isCalculated &= !data.Value.DontCalculate;
            takesSeveralHits &= !data.Value.IgnoreLevel && item.Level > 1;
        }

        return (isCalculated, takesSeveralHits);
    }

    private bool HasObstacle(int cell, Layer layer) => BoardManager.TryGetItem(cell, layer, out Item item) && item.Flags.ContainsAny(BoardFlags.Obstacle);
}
