using Tallbrook.Board.Match;

namespace Tallbrook.Board.Model.Levels;

/// <summary>
/// Makes sure that a level can begin and go on: colours reach every cell, and the game will find a first board with a move to
/// make and no match ready.
/// </summary>
internal static class StartCheck
{
    /// <summary>The game itself looks longer.</summary>
    private const int MaxAttempts = 1024;

    private static readonly List<MatchShape> s_matches = [];
    private static readonly List<MatchShape> s_moves = [];

    static StartCheck()
    {
        MatchShapeUtility.FillOrientations([new MatchShape { Rows = ["XXX"] }, new MatchShape { Rows = ["XX", "XX"] }], s_matches);
        MatchShapeUtility.FillMoves(s_matches, s_moves);
    }

    public static void Run(LevelContent content)
    {
        LevelV2 level = content.Level;
        if (FindDryCell(level) is { } dry)
            throw new LevelFaultException($"Nothing can fall into cell {content.Describe(dry)}.", dry);
        int[] placedItems = [.. Enumerable.Repeat(-1, level.SlotCount)];
        byte[] mask = [.. level.Shape!.Select(cell => cell == LevelShapeEntry.Enabled ? (byte)1 : (byte)0)];
        foreach (PlacedItem placed in content.Placed)
        {
            if (placed.Item.IsColor)
                placedItems[placed.Slot] = placed.Item.Id;
            else if (placed.Item.DisablesLink)
                mask[placed.Slot] = 0;
        }

        StartBoardSearch search = new()
        {
            Width = level.Width,
            Height = level.Height,
            PlacedItems = placedItems,
            Mask = mask,
            OpenCells = [.. content.Entries.Where(entry => entry.IsGroup).Select(entry => (entry.Slot, entry.Id))],
            TileGroups = content.Groups,
            Matches = s_matches,
            Moves = s_moves,
            MaxAttempts = MaxAttempts,
            // Always the same boards, so that no level is refused by chance.
            Random = new Random(1),
        };
        if (!search.CanFind())
            throw new LevelFaultException("No random board has a move and no match.", level.SlotCount - 1);
    }

    /// <returns>A cell that stays empty once its item has gone.</returns>
    private static int? FindDryCell(LevelV2 level)
    {
        bool[] isWet = [.. level.Spawns!.Select((spawn, slot) => IsSource(level, spawn, slot))];
        for (int slot = level.SlotCount - 1; slot >= 0; slot--)
        {
            if (level.Shape![slot] == LevelShapeEntry.Disabled || isWet[slot])
                continue;
            int x = slot % level.Width;
            int above = slot + level.Width;
            isWet[slot] = above < level.SlotCount
                && (isWet[above] || (x > 0 && CanSlide(above - 1, slot)) || (x < level.Width - 1 && CanSlide(above + 1, slot)));
            if (!isWet[slot])
                return slot;
        }

        return null;

        // Pipes lead straight down.
        bool CanSlide(int from, int to) =>
            isWet[from] && level.Shape![from] == LevelShapeEntry.Enabled && level.Shape[to] == LevelShapeEntry.Enabled;
    }

    /// <summary>Items fall in only where the board ends above.</summary>
    private static bool IsSource(LevelV2 level, SpawnEntry spawn, int slot) =>
        spawn.Queue is { } steps && steps.Any(static step => step.Tile.IsEnabled)
        && (slot + level.Width >= level.SlotCount || level.Shape![slot + level.Width] == LevelShapeEntry.Disabled);
}
