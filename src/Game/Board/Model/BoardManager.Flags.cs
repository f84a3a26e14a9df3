using Tallbrook.Framework.Async;

namespace Tallbrook.Board.Model;

/// <content>Flags that others put on cells for a while, beside those of the items.</content>
public sealed partial class BoardManager
{
    /// <summary>An id for flags that are to be taken off by their own id.</summary>
    public int GenerateFlagId() => BoardVersion;

    /// <summary>Puts flags on a cell, one more time if they are there already.</summary>
    /// <param name="setDirty">Whether the board notices.</param>
    /// <param name="id">Flags under another id than 0 must be taken off by it; disposing the token doesn't.</param>
    public DisposableFlagAddition AddFlags(int slot, BoardFlags flags, bool setDirty = true, int id = 0) => throw new NotImplementedException();

    /// <summary>Takes flags off that were put there as one set under the same id.</summary>
    /// <returns>Whether there was such a set.</returns>
    public bool RemoveFlags(int slot, BoardFlags flags, bool setDirty = true, int id = 0) => throw new NotImplementedException();

    /// <summary>Puts flags on a cell and takes them off again after some seconds.</summary>
    public Promise AddFlags(int slot, BoardFlags flags, float removeAfter, bool setDirty = true, int id = 0) => throw new NotImplementedException();

    /// <summary>Takes flags off after some seconds.</summary>
    public Promise RemoveFlags(int slot, BoardFlags flags, float delay, bool setDirty = true, int id = 0) => throw new NotImplementedException();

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
    public bool HasFlags(int slot, BoardFlags flags) => throw new NotImplementedException();

    /// <summary>Whether the cell or one of its items has any of the flags.</summary>
    public bool AnyFlags(int cell, BoardFlags flags) => AnyCellFlags(cell, flags) || AnyItemFlags(cell, flags);

    public bool AnyCellFlags(int cell, BoardFlags flags) => throw new NotImplementedException();

    public bool AnyItemFlags(int cell, BoardFlags flags) => throw new NotImplementedException();

    /// <summary>Whether one of the cell's items has all of the flags.</summary>
    public bool AllItemFlags(int cell, BoardFlags flags) => throw new NotImplementedException();

    /// <summary>Writes 1 for each slot that has any required flag and no excluded one, 0 for the others.</summary>
    public void GetMask(Span<byte> mask, BoardFlags excludeFlags, BoardFlags requireFlags) => throw new NotImplementedException();

    /// <summary>Whether some slot has any required flag and no excluded one.</summary>
    public bool AnyCell(BoardFlags requireFlags, BoardFlags excludeFlags) => throw new NotImplementedException();

    /// <summary>The number of slots that have any required flag and no ignored one.</summary>
    public int GetCellCount(BoardFlags requiredFlags, BoardFlags ignoredFlags) => throw new NotImplementedException();

    public bool BoosterExists() => throw new NotImplementedException();

    public int GetBoosterCount() => throw new NotImplementedException();
}
