using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

public static class SlotUtility
{
    /// <summary>
    /// The slots of the current board on which an item can be replaced by another, shuffled; none if there are fewer than
    /// asked for. The caller disposes the list.
    /// </summary>
    public static UList<int> FindAllAvailableIndices(int requiredSlotCount) => throw new NotImplementedException();

    /// <param name="conserveGroup">Leaves out the slots that the level fills from a tile group.</param>
    public static bool IsSlotValid(LevelV2 level, BoardManager boardManager, int slot, bool conserveGroup) =>
        throw new NotImplementedException();
}
