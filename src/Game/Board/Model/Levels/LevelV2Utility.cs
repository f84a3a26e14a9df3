namespace Tallbrook.Board.Model.Levels;

public static class LevelV2Utility
{
    /// <summary>Whether the slot is filled from a tile group at the start.</summary>
    public static bool ContainsGroup(this LevelV2 level, int slot) =>
        level.Items?.Exists(entry => entry.IsGroup && entry.Slot == slot) ?? false;
}
