using JetBrains.Annotations;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Model;

/// <content>Flags that others put on cells for a while, beside those of the items.</content>
public sealed partial class BoardManager
{
    private const BoardFlags CellFlags = (BoardFlags)uint.MaxValue;
    private const float ImmediateSeconds = 0.001f;

    private readonly List<FlagAddition> m_flagAdditions = new(64);

    /// <summary>An id for flags that are to be taken off by their own id.</summary>
    public int GenerateFlagId() => BoardVersion;

    /// <summary>Puts flags on a cell, one more time if they are there already.</summary>
    /// <param name="setDirty">Whether the board notices.</param>
    /// <param name="id">Flags under another id than 0 must be taken off by it; disposing the token doesn't.</param>
    public DisposableFlagAddition AddFlags(int slot, BoardFlags flags, bool setDirty = true, int id = 0)
    {
        CheckSlotAndThrow(slot);
        flags &= CellFlags;
        m_flagAdditions.Add(new FlagAddition(slot, flags, id));
        m_cells[slot].Flags |= flags;
        NotifyFlagsChanged(slot, setDirty);
        return new DisposableFlagAddition(Session, slot, flags);
    }

    /// <summary>Takes flags off that were put there as one set under the same id.</summary>
    /// <returns>Whether there was such a set, which is logged if not.</returns>
    public bool RemoveFlags(int slot, BoardFlags flags, bool setDirty = true, int id = 0)
    {
        // Those who end after the board still take off what they put there.
        if (m_cells.Length == 0)
            return false;
        CheckSlotAndThrow(slot);
        flags &= CellFlags;
        int place = m_flagAdditions.IndexOf(new FlagAddition(slot, flags, id));
        NotifyFlagsChanged(slot, setDirty && place >= 0);
        if (place < 0)
        {
            EngineLog.Exception(new InvalidOperationException($"Slot does not have exact flags ({id}) ( {flags:F} )"), this);
            return false;
        }

        m_flagAdditions.RemoveAt(place);
        ref Cell cell = ref m_cells[slot];
        cell.Flags = BoardFlags.None;
        foreach (FlagAddition addition in m_flagAdditions)
            cell.Flags |= addition.Slot == slot ? addition.Flags : BoardFlags.None;
        return true;
    }

    /// <summary>Puts flags on a cell and takes them off again after some seconds.</summary>
    public Promise AddFlags(int slot, BoardFlags flags, float removeAfter, bool setDirty = true, int id = 0)
    {
        AddFlags(slot, flags, setDirty, id);
        return RemoveFlags(slot, flags, removeAfter, setDirty, id);
    }

    /// <summary>Takes flags off after some seconds.</summary>
    public async Promise RemoveFlags(int slot, BoardFlags flags, float delay, bool setDirty = true, int id = 0)
    {
        GameSession session = Session;
        if (delay <= ImmediateSeconds || await session.WaitAsync(delay))
            RemoveFlags(slot, flags, setDirty, id);
    }

    public void AddFlags(ReadOnlySpan<int> cellIndices, BoardFlags flags)
    {
        foreach (int cell in cellIndices)
            AddFlags(cell, flags);
    }

    /// <returns>Whether every cell had the set.</returns>
    public bool RemoveFlags(ReadOnlySpan<int> cellIndices, BoardFlags flags)
    {
        bool all = true;
        foreach (int cell in cellIndices)
            all &= RemoveFlags(cell, flags);
        return all;
    }

    /// <summary>Whether one single addition to the cell has all of the flags.</summary>
    public bool HasFlags(int slot, BoardFlags flags)
    {
        CheckSlotAndThrow(slot);
        foreach (FlagAddition addition in m_flagAdditions)
        {
            if (addition.Slot == slot && addition.Flags.ContainsAll(flags))
                return true;
        }

        return false;
    }

    /// <summary>The sets of flags that are on the cell now.</summary>
    [PublicAPI]
    public IEnumerable<AdditionalFlagData> GetSlotFlags(int slot) =>
        from addition in m_flagAdditions where addition.Slot == slot select new AdditionalFlagData((uint)addition.Flags, addition.Id);

    /// <summary>Writes each cell's own flags, without those of its items.</summary>
    [PublicAPI]
    public void GetBakedFlags(Span<BoardFlags> bakedFlags)
    {
        for (int slot = 0; slot < m_cells.Length; slot++)
            bakedFlags[slot] = m_cells[slot].Flags;
    }

    /// <summary>Whether the cell or one of its items has any of the flags.</summary>
    public bool AnyFlags(int cell, BoardFlags flags) => AnyCellFlags(cell, flags) || AnyItemFlags(cell, flags);

    public bool AnyCellFlags(int cell, BoardFlags flags) => m_cells[cell].Flags.ContainsAny(flags);

    public bool AnyItemFlags(int cell, BoardFlags flags)
    {
        foreach (Item item in m_cells[cell].Items.Items.AsSpan())
        {
            if (item.DataUnsafe.Flags.ContainsAny(flags))
                return true;
        }

        return false;
    }

    /// <summary>Whether one of the cell's items has all of the flags.</summary>
    public bool AllItemFlags(int cell, BoardFlags flags)
    {
        foreach (Item item in m_cells[cell].Items.Items.AsSpan())
        {
            if (item.DataUnsafe.Flags.ContainsAll(flags))
                return true;
        }

        return false;
    }

    /// <summary>Writes 1 for each slot that has any required flag and no excluded one, 0 for the others.</summary>
    public void GetMask(Span<byte> mask, BoardFlags excludeFlags, BoardFlags requireFlags)
    {
        for (int slot = 0; slot < m_cells.Length; slot++)
            mask[slot] = IsMatch(slot, requireFlags, excludeFlags) ? (byte)1 : (byte)0;
    }

    /// <summary>Whether some slot has any required flag and no excluded one. Without flags it is true for every board.</summary>
    public bool AnyCell(BoardFlags requireFlags, BoardFlags excludeFlags) =>
        (requireFlags | excludeFlags) == BoardFlags.None || GetCellCount(requireFlags, excludeFlags) > 0;

    /// <summary>The number of slots that have any required flag and no ignored one.</summary>
    public int GetCellCount(BoardFlags requiredFlags, BoardFlags ignoredFlags)
    {
        int count = 0;
        for (int slot = 0; slot < m_cells.Length; slot++)
        {
            if (IsMatch(slot, requiredFlags, ignoredFlags))
                count++;
        }

        return count;
    }

    [PublicAPI]
    public bool BoosterExists() => GetBoosterCount() > 0;

    public int GetBoosterCount() => GetCellCount(BoardFlags.Booster, BoardFlags.None);

    private bool IsMatch(int slot, BoardFlags requireFlags, BoardFlags excludeFlags) =>
        GetSlotEnabled(slot) && !AnyFlags(slot, excludeFlags) && (requireFlags == BoardFlags.None || AnyFlags(slot, requireFlags));

    private void NotifyFlagsChanged(int slot, bool setDirty)
    {
        IncrementVersion();
        IncrementCellVersion(slot);
        if (setDirty)
            Session.StabilityManager.TriggerInstability();
    }

    private readonly record struct FlagAddition(int Slot, BoardFlags Flags, int Id);
}
