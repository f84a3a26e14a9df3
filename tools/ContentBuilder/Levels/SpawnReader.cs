using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Reads what falls into a level: colours without end into the highest cell of each column, unless its lines say more. Columns
/// and rows count from 1 at the top left.
/// <code>
/// source 4 6                   // this cell is filled from above too, though it isn't the highest
/// mix lucky 30 . 1 tnt         // drawn by weight; the dot is all the level's colours together
/// spawn 2,8 5 . 1 bird * lucky // in each of these columns, or in "all": 5 colours, a bird, then the mix without end
/// </code>
/// </summary>
internal sealed class SpawnReader(LevelDraft draft)
{
    private const string Colors = ".";
    private const string Endless = "*";

    private static readonly SpawnQueueItem s_endlessColors = new(new Tile(true, 0), -1);

    private readonly LevelV2 m_level = draft.Level;
    private readonly Dictionary<string, int> m_groups = new() { [Colors] = 0 };

    public void Read()
    {
        foreach (LevelLine line in draft.Text.All("mix"))
            ReadMix(line);
        HashSet<int> sources = [.. Enumerable.Range(0, m_level.SlotCount).Where(IsHighest), .. draft.Text.All("source").Select(ReadSource)];
        m_level.Spawns = [.. Enumerable.Range(0, m_level.SlotCount).Select(slot => sources.Contains(slot) ? new SpawnEntry([s_endlessColors]) : default)];
        HashSet<int> filled = [];
        foreach (LevelLine line in draft.Text.All("spawn"))
        {
            int[] slots = line[0] == "all" ? [.. sources] : [.. line[0].Split(',').SelectMany(column => FindSources(line, column, sources))];
            if (!slots.All(filled.Add))
                throw line.Fault("There is another \"spawn\" for one of these columns before.");
            SpawnEntry queue = new([.. ReadQueue(line)]);
            foreach (int slot in slots)
                m_level.Spawns[slot] = queue;
        }
    }

    /// <summary>What lies under a hole fills from the sides.</summary>
    private bool IsHighest(int slot)
    {
        for (int above = slot + m_level.Width; above < m_level.SlotCount; above += m_level.Width)
        {
            if (m_level.Shape![above] != LevelShapeEntry.Disabled)
                return false;
        }

        return m_level.Shape![slot] == LevelShapeEntry.Enabled;
    }

    private int ReadSource(LevelLine line)
    {
        (int x, int y) = (line.ReadCount(0) - 1, m_level.Height - line.ReadCount(1));
        int slot = x + (y * m_level.Width);
        return x < m_level.Width && y >= 0 && m_level.Shape![slot] == LevelShapeEntry.Enabled ? slot : throw line.Fault("There is no such cell.");
    }

    private int[] FindSources(LevelLine line, string column, HashSet<int> sources)
    {
        int[] slots = int.TryParse(column, out int x) ? [.. sources.Where(slot => slot % m_level.Width == x - 1)] : [];
        return slots.Length > 0 ? slots : throw line.Fault($"Nothing falls into column {column}.");
    }

    private void ReadMix(LevelLine line)
    {
        List<WeightedItem> items = [];
        WeightedItem[] colors = m_level.TileGroups![0].Items;
        for (int i = 1; i < Math.Max(2, line.Values.Length); i += 2)
        {
            float weight = line.ReadCount(i);
            if (line[i + 1] == Colors)
                items.AddRange(colors.Select(color => color with { Weight = weight / colors.Length }));
            else
                items.Add(draft.Note(new WeightedItem(draft.Items.Find(line, i + 1).Id, weight), line));
        }

        if (!m_groups.TryAdd(line[0], m_level.TileGroups.Count))
            throw line.Fault($"There is another mix \"{line[0]}\" before.");
        m_level.TileGroups.Add(new TileGroup { Items = [.. items] });
    }

    private IEnumerable<SpawnQueueItem> ReadQueue(LevelLine line)
    {
        for (int i = 1; i < line.Values.Length; i += 2)
        {
            int? count = line[i] == Endless ? null : line.ReadCount(i);
            Tile tile = m_groups.TryGetValue(line[i + 1], out int group) ? new Tile(true, group) : new Tile(false, draft.Items.Find(line, i + 1).Id);
            yield return draft.Note(new SpawnQueueItem(tile, count ?? -1), line);
            if (count is null && i + 2 < line.Values.Length)
                throw line.Fault("Nothing follows what has no end.");
            if (count is null)
                yield break;
        }

        yield return s_endlessColors;
    }
}
