using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <content>What the obstacles are worth.</content>
public sealed partial class MultiLevelProppelerPriorityComponentManager
{
    /// <summary>Propellers spare special pieces where there is anything else.</summary>
    private const float BoosterPenalty = 0.01f;

    private bool m_isOutdated;

    /// <summary>How many more hits the obstacle over each slot can take than are on their way.</summary>
    private int[] m_slotLevels = [];

    /// <summary>The hits that are on their way to what covers each slot.</summary>
    private int[] m_promisedHits = [];

    public void OnEventReceived(ref BeforePropellerHitEvent evt)
    {
        AdjustSlotLevels();
        UArray<float> priorities = evt.AdditionalPriorities;
        ReadOnlySpan<int> ownHits = m_hits.TryGetValue(evt.PropellerIndex, out UnsafeList<int> cells) ? cells.AsSpan() : default;
        for (int slot = 0; slot < SlotCount; slot++)
        {
            ReadOnlySpan<Item> items = BoardManager.GetSlotItems(slot);
            priorities[slot] = GetPriority(slot, items, priorities[slot], ownHits.Contains(slot) ? 1 : 0);
            if (TopCellIsBoosterCell(items) && (m_moveCounter.MovesLeft > 0 || !CheckIfIgnoreLastMove(items)))
                priorities[slot] -= BoosterPenalty;
        }
    }

    /// <summary>Finds the record of the topmost obstacle.</summary>
    public bool IsComponentCell(int slot, out MultiLevelPropellerData data)
    {
        data = default;
        for (int layer = LayerCount - 1; layer >= 0 && !data.IsValid; layer--)
            data = m_records[(layer * SlotCount) + slot];
        return data.IsValid;
    }

    /// <summary>The level of the obstacle that covers the slot on this layer, or 0.</summary>
    public int GetLayerLives(int slot, Layer layer)
    {
        foreach (Item item in m_items)
        {
            if (item.Layer == layer && Covers(item, slot))
                return item.Level;
        }

        return 0;
    }

    /// <summary>The levels of those that cover it on the other layers.</summary>
    public int GetOtherLayerLives(int slot, Layer layer)
    {
        int lives = 0;
        foreach (Item item in m_items)
            lives += item.Layer != layer && Covers(item, slot) ? item.Level : 0;
        return lives;
    }

    /// <summary>The levels of the obstacles that take a hit each.</summary>
    public int GetNormalObstacleHitCount(int slot, Layer layer)
    {
        int count = 0;
        foreach (Item item in BoardManager.GetSlotItems(slot))
        {
            if (item.Layer != layer && item.Flags.ContainsAny(BoardFlags.Obstacle) && !ItemManager.HasComponent<MultiLevelPropellerData>(item))
                count += item.Level;
        }

        return count;
    }

    /// <summary>The hits that are on their way to the item.</summary>
    public int GetTargetedPropellerCountForItem(Item item)
    {
        int count = 0;
        foreach (UnsafeList<int> cells in m_hits.Values)
        {
            foreach (int cell in cells.AsSpan())
                count += Covers(item, cell) ? 1 : 0;
        }

        return count;
    }

    public bool IsUnderAnotherMultiLevel(Item item)
    {
        ReadOnlySpan<Item> items = BoardManager.GetSlotItems(item.Address.Slot);
        for (int i = items.Length - 1; i >= 0 && !items[i].Equals(item); i--)
        {
            if (ItemManager.HasComponent<MultiLevelPropellerData>(items[i]))
                return true;
        }

        return false;
    }

    public bool CheckIfIgnoreLastMove(ReadOnlySpan<Item> items)
    {
        for (int i = items.Length - 1; i >= 0; i--)
        {
            if (ItemManager.TryGetComponent(items[i], out ComponentAccess<MultiLevelPropellerData> data))
                return data.Value.IgnoreOnLastMove;
        }

        return false;
    }

    public static bool TopCellIsBoosterCell(ReadOnlySpan<Item> items)
    {
        for (int i = items.Length - 1; i >= 0 && items[i].Layer < Layer.Foreground; i--)
        {
            if (items[i].Flags.ContainsAny(BoardFlags.Booster))
                return true;
        }

        return false;
    }

    /// <param name="priority">What the others say.</param>
    /// <param name="ownHits">Whether the propeller that asks is flying there already.</param>
    private float GetPriority(int slot, ReadOnlySpan<Item> items, float priority, int ownHits)
    {
        bool isPromised = PropellerSolver.GetPendingHitCounts()[slot] > ownHits;
        if (!IsComponentCell(slot, out MultiLevelPropellerData data))
            return isPromised ? 0f : priority;
        if (data.DontCalculate)
            return priority;
        float bonus = data.GiveExtraPriorityAtLastLevel && (GetLayerLives(slot, Layer.Foreground) == 1 || GetLayerLives(slot, Layer.Default) == 1)
            ? data.ExtraPriorityForLastLevel
            : 0f;
        if (!data.CanBeKilled)
            return data.Value + bonus;
        if (data.BlockOnKill && items.Length > 0 && GetTargetedPropellerCountForItem(items[^1]) >= ownHits + items[^1].Level)
            return 0f;
        bool isFinished = data.IgnoreLevel ? isPromised : ownHits + m_slotLevels[slot] < 1;
        return (isFinished ? 0f : Math.Max(priority, data.Value)) + bonus;
    }

    private void AdjustSlotLevels()
    {
        if (!m_isOutdated)
            return;
        m_isOutdated = false;
        Array.Clear(m_slotLevels);
        Array.Clear(m_promisedHits);
        using (UHashMap<int, int, IntComparer> hitsLeft = new(SlotCount, Allocator.Temp))
        {
            foreach (UnsafeList<int> cells in m_hits.Values)
            {
                using UHashSet<int, IntComparer> spentItems = new(AreaCapacity, Allocator.Temp);
                foreach (int cell in cells.AsSpan())
                    AssignHit(cell, hitsLeft, spentItems);
            }
        }

        foreach (Item item in m_items)
        {
            if (!IsUnderAnotherMultiLevel(item))
                SetSlotLevels(item);
        }
    }

    /// <summary>The topmost item takes the hit that others haven't finished.</summary>
    /// <param name="spentItems">Those that take one hit of a blast, however many of their cells it reaches, and have had it.</param>
    private void AssignHit(int cell, UHashMap<int, int, IntComparer> hitsLeft, UHashSet<int, IntComparer> spentItems)
    {
        ReadOnlySpan<Item> items = BoardManager.GetSlotItems(cell);
        for (int i = items.Length - 1; i >= 0; i--)
        {
            Item item = items[i];
            if (spentItems.Contains(item.Id))
                return;
            if (!hitsLeft.TryGetValue(item.Id, out int left))
                left = item.Level;
            if (left <= 0)
                continue;
            hitsLeft.Set(item.Id, left - 1);
            if (item.Flags.ContainsAny(BoardFlags.DisableMultipleBombDamage))
                spentItems.Add(item.Id);
            for (int k = 0; k < item.Width * item.Height; k++)
                m_promisedHits[GetCell(item, item.Address.Slot, k)]++;
            return;
        }
    }

    /// <summary>Where something else covers a part of the obstacle, the rest is worth less.</summary>
    private void SetSlotLevels(Item item)
    {
        int slot = item.Address.Slot;
        int most = 0;
        for (int i = 0; i < item.Width * item.Height; i++)
            most = Math.Max(most, GetOtherLayerLives(GetCell(item, slot, i), item.Layer));
        int levels = item.Level + GetNormalObstacleHitCount(slot, item.Layer);
        for (int i = 0; i < item.Width * item.Height; i++)
        {
            int cell = GetCell(item, slot, i);
            int others = GetOtherLayerLives(cell, item.Layer);
            m_slotLevels[cell] = levels + (others == 0 ? -most : others) - m_promisedHits[cell];
        }
    }

    private bool Covers(Item item, int slot)
    {
        int x = (slot % Width) - (item.Address.Slot % Width);
        int y = (slot / Width) - (item.Address.Slot / Width);
        return (uint)x < (uint)item.Width && (uint)y < (uint)item.Height;
    }
}
