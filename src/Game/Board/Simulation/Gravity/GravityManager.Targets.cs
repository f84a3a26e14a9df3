using Tallbrook.Board.Model;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <content>Where items fall to: straight down, or aside where nothing will ever come from above.</content>
public sealed partial class GravityManager
{
    /// <summary>For each cell the side to which the next item slides out of it first: 1 is right, -1 is left.</summary>
    private int[] m_diagonalDirections = [];

    /// <param name="first">Whether the item rests. A falling one finds its way more easily.</param>
    private bool TryGetTarget(Item item, bool first, out int target)
    {
        int slot = item.Address.Slot;
        target = slot - Width;
        if (target < 0 || m_boardManager.AnyFlags(slot, BoardFlags.DisableSlotFall))
            return false;
        if (CanFallStraight(item, slot, target))
            return true;
        if (IsPipe(slot) || SearchLinearFallBelow(target) || item.Flags.ContainsAny(BoardFlags.DisableCrossFall))
            return false;
        int direction = m_diagonalDirections[slot];
        if (!TryGetDiagonalTarget(item, slot, direction, first, out target) && !TryGetDiagonalTarget(item, slot, -direction, first, out target))
            return false;
        m_diagonalDirections[slot] = -direction;
        return true;
    }

    private bool CanFallStraight(Item item, int slot, int target) =>
        !m_disabledFallStartTargets[target]
        && (IsPipe(target) ? CanPass(target, item) : IsFree(target, item))
        && !m_boardManager.AnyFlags(slot, BoardFlags.DisableLinearFall)
        && (IsPipe(slot) || (!IsPrevented(item, target) && (!IsPipe(target) || GetRoomBelowPipe(target) > 0)));

    private bool TryGetDiagonalTarget(Item item, int slot, int direction, bool first, out int target)
    {
        Vector2Int source = ToCoord(slot);
        Vector2Int cell = new(source.X + direction, source.Y - 1);
        BoardFlags sideFlag = direction > 0 ? BoardFlags.DisableCrossFallRight : BoardFlags.DisableCrossFallLeft;
        return ToIndex(cell, out target)
            && !m_disabledFallStartTargets[target]
            && !m_boardManager.AnyFlags(slot, sideFlag)
            && !IsPrevented(item, target)
            && CanCrossFall(source, cell, item, first);
    }

    private bool IsFree(int slot, Item item) => m_boardManager.GetSlotEnabled(slot) && CanPass(slot, item);

    private bool CanPass(int slot, Item item) =>
        !m_boardManager.CollidesWith(slot, item.CollisionLayers)
        && !m_boardManager.AnyFlags(slot, BoardFlags.DisableSlotFall);

    /// <summary>Whether nothing can pass the cell on its way down.</summary>
    private bool IsBlocking(int slot) =>
        (!m_boardManager.GetSlotEnabled(slot) && !m_boardManager.GetSlotFallThrough(slot))
        || m_boardManager.AnyItemFlags(slot, BoardFlags.DisableSlotFall)
        || m_boardManager.AnyFlags(slot, BoardFlags.DisableLinearFall);

    /// <summary>Whether the cell's item falls now or may do so later.</summary>
    private bool HasFallingItem(int slot) =>
        m_boardManager.TryGetItem(slot, Layer.Default, out Item item)
        && !item.Flags.ContainsAll(BoardFlags.Obstacle | BoardFlags.DisableSelfFall);

    private bool HasActiveFallingItem(int slot) =>
        !m_boardManager.AnyFlags(slot, BoardFlags.DisableMove | BoardFlags.DisableSelfFall | BoardFlags.DisableSlotFall)
        && m_boardManager.TryGetItem(slot, Layer.Default, out Item item)
        && IsFalling(item);

    /// <summary>Whether the column from the cell down still moves or will, so that it pays to wait for a straight fall.</summary>
    private bool SearchLinearFallBelow(int slot)
    {
        for (; slot >= 0 && !IsBlocking(slot) && !m_boardManager.GetSlotFallThrough(slot); slot -= Width)
        {
            if (!m_boardManager.CollidesWith(slot, CollisionLayer.Default))
                return true;
            if (HasFallingItem(slot) && m_boardManager.TryGetItem(slot, Layer.Default, out Item item) && IsFalling(item))
                return true;
        }

        return false;
    }

    private bool CanCrossFall(Vector2Int source, Vector2Int target, Item item, bool first)
    {
        int slot = target.X + (target.Y * Width);
        if (!IsFree(slot, item)
            || m_boardManager.TryGetItem(slot, Layer.Default, out _)
            || m_boardManager.AnyFlags(slot, BoardFlags.DisableCrossFall)
            || m_spawnManager.HasSpawnAbove(target))
        {
            return false;
        }

        if (!first)
        {
            for (int above = slot; above < SlotCount; above += Width)
            {
                if (m_boardManager.GetSlotFallThrough(above))
                {
                    if (HasFallingItem(above))
                        return false;
                }
                else if (IsBlocking(above))
                {
                    return true;
                }
                else if (!IsFree(above, item))
                {
                    return false;
                }
            }
        }

        return !DeepSearchCrossFallPrevented(target, source.X, first);
    }

    /// <summary>Whether some other item has a better claim to the cell than one that comes from the side.</summary>
    private bool DeepSearchCrossFallPrevented(Vector2Int target, int originColumn, bool first)
    {
        if (!ToIndex(target.X, target.Y + 1, out int above))
            return false;
        if (HasFallingItemFrom(above, passesGaps: true))
            return true;
        if (!m_boardManager.GetSlotEnabled(above) || IsBlocking(above))
            return false;
        if (HasFallingItemFrom(originColumn + ((target.Y + 2) * Width), passesGaps: false))
            return true;
        return first && ToIndex((2 * target.X) - originColumn, target.Y + 1, out int mirrored) && HasActiveFallingItem(mirrored);
    }

    /// <summary>Whether the column holds an item from the slot up that could come down to it.</summary>
    private bool HasFallingItemFrom(int slot, bool passesGaps)
    {
        for (; slot < SlotCount && !IsBlocking(slot) && (passesGaps || m_boardManager.GetSlotEnabled(slot)); slot += Width)
        {
            if (HasFallingItem(slot))
                return true;
        }

        return false;
    }
}
