using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

public static class SlotUtility
{
    private const BoardFlags FixedFlags = BoardFlags.SpecialItem | BoardFlags.DisableMove | BoardFlags.DisableLink |
        BoardFlags.DisableDefaultAction | BoardFlags.DisableReplace | BoardFlags.Booster;

    /// <summary>
    /// The slots of the current board on which an item can be replaced by another, shuffled; none if there are fewer than
    /// asked for. Slots that the level fills at random go first. The caller disposes the list.
    /// </summary>
    public static UList<int> FindAllAvailableIndices(int requiredSlotCount)
    {
        GameSession session = GameSession.Current ?? throw new InvalidOperationException("There is no board.");
        UList<int> slots = new(session.Level.SlotCount, Allocator.Persistent);
        AddValidSlots(slots, session, conserveGroup: true);
        if (slots.Count < requiredSlotCount)
        {
            slots.Clear();
            AddValidSlots(slots, session, conserveGroup: false);
        }

        if (slots.Count < requiredSlotCount)
            slots.Clear();
        slots.Shuffle();
        return slots;
    }

    /// <param name="conserveGroup">Allows only slots that the level fills from a tile group, unless its flags say otherwise.</param>
    public static bool IsSlotValid(LevelV2 level, BoardManager boardManager, int slot, bool conserveGroup)
    {
        if (conserveGroup && !level.ContainsAny(LevelFlags.SendStreakRewardsAfterFirstMove) && !level.ContainsGroup(slot))
            return false;
        return boardManager.TryGetItem(slot, Layer.Default, out Item item) && (item.Flags & BoardFlags.LinkItem) != 0;
    }

    private static void AddValidSlots(UList<int> slots, GameSession session, bool conserveGroup)
    {
        BoardManager board = session.BoardManager;
        for (int slot = 0; slot < session.Level.SlotCount; slot++)
        {
            if (board.GetSlotEnabled(slot) && !board.AnyFlags(slot, FixedFlags) && IsSlotValid(session.Level, board, slot, conserveGroup))
                slots.Add(slot);
        }
    }
}
