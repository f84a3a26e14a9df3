using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Makes sure that a level can begin: colours reach every cell, and the game will find a first board with a move to make and no
/// match ready.
/// </summary>
internal sealed class StartCheck
{
    private static readonly Lock s_randomNumbers = new();
    private readonly List<MatchShape> m_matches = [];
    private readonly List<MatchShape> m_moves = [];

    public StartCheck()
    {
        MatchShapeUtility.FillOrientations([new MatchShape { Rows = ["XXX"] }, new MatchShape { Rows = ["XX", "XX"] }], m_matches);
        MatchShapeUtility.FillMoves(m_matches, m_moves);
    }

    /// <param name="colors">The items that can be matched.</param>
    /// <param name="holders">The items that keep whatever is in their cells from being matched.</param>
    /// <param name="map">The rows from the top.</param>
    /// <exception cref="ContentException">The level can't begin.</exception>
    public void Run(LevelV2 level, IReadOnlySet<int> colors, IReadOnlySet<int> holders, IReadOnlyList<LevelLine> map)
    {
        int dry = FindDryCell(level);
        if (dry >= 0)
            throw map[^((dry / level.Width) + 1)].Fault($"Nothing can fall into cell {(dry % level.Width) + 1} of this row.");
        int[] placedItems = [.. Enumerable.Repeat(-1, level.SlotCount)];
        byte[] mask = [.. level.Shape!.Select(cell => cell == LevelShapeEntry.Enabled ? (byte)1 : (byte)0)];
        foreach (LevelItemEntry entry in level.Items!)
        {
            if (!entry.IsGroup && colors.Contains(entry.Id))
                placedItems[entry.Slot] = entry.Id;
            else if (!entry.IsGroup && holders.Contains(entry.Id))
                mask[entry.Slot] = 0;
        }

        StartBoardSearch search = new()
        {
            Width = level.Width,
            Height = level.Height,
            PlacedItems = placedItems,
            Mask = mask,
            OpenCells = [.. level.Items.Where(entry => entry.IsGroup).Select(entry => (entry.Slot, entry.Id))],
            TileGroups = level.TileGroups!,
            Matches = m_matches,
            Moves = m_moves,
        };
        try
        {
            lock (s_randomNumbers)
            {
                // Always the same boards, so that a build doesn't fail by chance.
                RandomCache.Seed(1);
                search.Find(ease: null);
            }
        }
        catch (InvalidOperationException)
        {
            throw map[0].Fault("No random board has a move and no match.");
        }
    }

    /// <returns>A cell that stays empty once its item has gone, or -1.</returns>
    private static int FindDryCell(LevelV2 level)
    {
        bool[] isWet = [.. level.Spawns!.Select(spawn => spawn.Queue is not null)];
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

        return -1;

        // Pipes lead straight down.
        bool CanSlide(int from, int to) =>
            isWet[from] && level.Shape![from] == LevelShapeEntry.Enabled && level.Shape[to] == LevelShapeEntry.Enabled;
    }
}
