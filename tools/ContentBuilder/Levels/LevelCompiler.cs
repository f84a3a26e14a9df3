using System.Globalization;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Makes a level from its text and refuses one that can't be played. In its map a dot is a cell with a random colour, a hash no
/// cell and a tilde a piece of a pipe that items fall through; the sequence names the symbols of items. A large item has its
/// symbol in each of its cells.
/// </summary>
internal sealed class LevelCompiler(LevelSequence sequence, ItemCatalog items)
{
    private const string RandomCell = ".";
    private const string NoCell = "#";
    private const string PipeCell = "~";
    private const int IdLength = 8;
    private const int MaxSize = 15;

    private readonly Dictionary<string, CatalogItem> m_symbols = sequence.ReadSymbols(items);
    private readonly HashSet<int> m_colors = [.. items.Items.Where(item => item.IsColor).Select(item => item.Id.Value)];
    private readonly HashSet<int> m_holders = [.. items.Items.Where(item => item.DisablesLink).Select(item => item.Id.Value)];
    private readonly StartCheck m_startCheck = new();

    /// <param name="index">The level's place in its sequence, from 0.</param>
    /// <exception cref="ContentException">Something in the text is at fault.</exception>
    public LevelV2 Compile(string file, int index)
    {
        LevelText text = new(file, "id", "version", "name", "moves", "difficulty", "flag", "colors", "goal", "reward", "map");
        LevelV2 level = new()
        {
            IdHistory = [ReadId(text.One("id"))],
            OwnerManifest = sequence.Id,
            Version = text.One("version").ReadCount(0),
            Name = text.One("name").Text,
            Moves = text.One("moves").ReadCount(0),
            DifficultyConfig = new DifficultyConfigId(ReadDifficulty(text).ToString()),
            TileGroups = [ReadColors(text.One("colors"))],
            Rewards = [.. text.All("reward").Select(line => new LevelRewardV2(line.ReadName<LevelRewardType>(1), line.ReadCount(0)))],
        };
        ReadMap(text, level);
        level.Goals = ReadGoals(text, level);
        level.Properties = new LevelPropertyCollection { Data = [.. ReadProperties(text, new LevelRating(level, items, index))] };
        m_startCheck.Run(level, m_colors, m_holders, text.Map);
        return level;
    }

    private static LevelDifficulty ReadDifficulty(LevelText text) => text.One("difficulty").ReadName<LevelDifficulty>(0);

    private static string ReadId(LevelLine line) =>
        line.Text.Length == IdLength && line.Text.All(c => char.IsAsciiLetterUpper(c) || char.IsAsciiDigit(c))
            ? line.Text
            : throw line.Fault($"An id has {IdLength} capital letters and digits.");

    private TileGroup ReadColors(LevelLine line)
    {
        CatalogItem[] colors = [.. line.Values.Select((_, index) => items.Find(line, index))];
        if (colors.FirstOrDefault(color => !color.IsColor) is { } other)
            throw line.Fault($"\"{other.Name}\" can't be matched.");
        return new TileGroup { Items = [.. colors.Select(color => new WeightedItem(color.Id, 1f))] };
    }

    private void ReadMap(LevelText text, LevelV2 level)
    {
        List<LevelLine> rows = text.Map;
        if (rows.Count is 0 or > MaxSize || rows[0].Values.Length > MaxSize)
            throw text.One("name").Fault($"A map has up to {MaxSize} rows and columns.");
        level.Width = rows[0].Values.Length;
        level.Height = rows.Count;
        level.Shape = [];
        level.Items = [];
        HashSet<int> takenSlots = [];
        for (int slot = 0; slot < level.SlotCount; slot++)
        {
            LevelLine row = rows[^((slot / level.Width) + 1)];
            if (row.Values.Length != level.Width)
                throw row.Fault($"The row has {row.Values.Length} cells, the first one {level.Width}.");
            string symbol = row[slot % level.Width];
            level.Shape.Add(symbol switch
            {
                NoCell => LevelShapeEntry.Disabled,
                PipeCell => LevelShapeEntry.FallThrough,
                _ => LevelShapeEntry.Enabled,
            });
            if (symbol == PipeCell && (slot < level.Width || level.Shape[slot - level.Width] == LevelShapeEntry.Disabled))
                throw row.Fault($"The pipe in cell {(slot % level.Width) + 1} of this row has no exit.");
            if (m_symbols.TryGetValue(symbol, out CatalogItem? item))
                PlaceItem(rows, slot, symbol, item, level.Items, takenSlots);
            else if (symbol == RandomCell)
                level.Items.Add(new LevelItemEntry(0, true, slot, Layer.Default));
            else if (symbol is not (NoCell or PipeCell))
                throw row.Fault($"\"{symbol}\" stands for nothing.");
        }

        level.Spawns = [.. Enumerable.Range(0, level.SlotCount).Select(slot => CreateSpawn(level, slot))];
    }

    /// <summary>Places an item, which begins in its lower left cell, and a colour below it if it covers one.</summary>
    private static void PlaceItem(
        List<LevelLine> rows, int slot, string symbol, CatalogItem item, List<LevelItemEntry> entries, HashSet<int> takenSlots)
    {
        if (item.IsCover)
            entries.Add(new LevelItemEntry(0, true, slot, Layer.Default));
        if (takenSlots.Contains(slot))
            return;
        entries.Add(new LevelItemEntry(item.Id, false, slot, item.Layer));
        int width = rows[0].Values.Length;
        (int bottom, int left) = Math.DivRem(slot, width);
        for (int i = 0; i < item.Width * item.Height; i++)
        {
            (int x, int y) = (left + (i % item.Width), bottom + (i / item.Width));
            bool isFree = y < rows.Count && x < Math.Min(width, rows[^(y + 1)].Values.Length) && rows[^(y + 1)][x] == symbol;
            if (!isFree || !takenSlots.Add(x + (y * width)))
                throw rows[^(bottom + 1)].Fault($"\"{symbol}\" needs {item.Width} x {item.Height} cells.");
        }
    }

    /// <summary>Colours fall without end into the highest cell of each column. What lies under a hole fills from the sides.</summary>
    private static SpawnEntry CreateSpawn(LevelV2 level, int slot)
    {
        for (int above = slot + level.Width; above < level.SlotCount; above += level.Width)
        {
            if (level.Shape![above] != LevelShapeEntry.Disabled)
                return default;
        }

        return level.Shape![slot] == LevelShapeEntry.Enabled ? new SpawnEntry([new SpawnQueueItem(new Tile(true, 0), -1)]) : default;
    }

    private List<LevelGoalV2> ReadGoals(LevelText text, LevelV2 level)
    {
        List<LevelGoalV2> goals = [];
        foreach (LevelLine line in text.All("goal"))
        {
            CatalogItem item = items.Find(line, 1);
            if (goals.Exists(goal => goal.ChainId == item.Chain.Id))
                throw line.Fault($"There is another goal of \"{item.Name}\" before.");
            int count = line.ReadCount(0);
            bool isEndless = level.TileGroups![0].Items.Any(color => IsOfChain(color.ItemId));
            if (!isEndless && level.Items!.Count(entry => !entry.IsGroup && IsOfChain(entry.Id)) < count)
                throw line.Fault($"The level hasn't {count} of \"{item.Name}\".");
            goals.Add(new LevelGoalV2(item.Chain.Id, count, GoalFlags.Animated));

            bool IsOfChain(ItemTemplateId id) => items.Find(id)?.Chain == item.Chain;
        }

        return goals.Count is > 0 and <= LevelV2.MaxGoals ? goals : throw text.One("moves").Fault($"A level has 1 to {LevelV2.MaxGoals} goals.");
    }

    private IEnumerable<StringKeyValuePair> ReadProperties(LevelText text, LevelRating rating)
    {
        yield return new StringKeyValuePair("flags", ((int)(sequence.Flags | text.Flags)).ToString(CultureInfo.InvariantCulture));
        yield return new StringKeyValuePair("difficulty", ReadDifficulty(text).ToString("D"));
        yield return new StringKeyValuePair("obstacle_hit_count", rating.HitCount.ToString(CultureInfo.InvariantCulture));
        for (int i = 0; i < rating.Stars.Length; i++)
            yield return new StringKeyValuePair($"star_{i}", rating.Stars[i].ToString(CultureInfo.InvariantCulture));
    }
}
