/*
 * Compiles one level text into a LevelV2. Compile reads the single lines first, then lets the
 * readers for map, spawns, goals and tutorial fill the same draft in turn, checks the result and
 * last adds the rating. The draft remembers which line a part came from, so that a fault found by
 * the check can point into the text. One compiler serves a whole sequence.
 */
using System.Globalization;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Makes a level from its text and refuses one that can't be played. <see cref="MapReader"/>, <see cref="SpawnReader"/>,
/// <see cref="GoalReader"/> and <see cref="TutorialReader"/> tell what the text can say; a level may have "symbol" lines of its own.
/// </summary>
internal sealed class LevelCompiler(LevelSequence sequence, ItemCatalog items)
{
    private const int IdLength = 8;

    /// <summary>
    /// Read when the compiler is made, so a fault in a shared symbol stops the whole sequence and
    /// not just one level.
    /// </summary>
    private readonly Dictionary<string, CatalogItem> m_symbols = sequence.ReadSymbols(items);

    /// <param name="index">The level's place in its sequence, from 0.</param>
    /// <exception cref="ContentException">Something in the text is at fault.</exception>
    public LevelV2 Compile(string file, int index)
    {
        // LevelText refuses a word that isn't listed here, so a new kind of line has to be added
        // to the list.
        LevelText text = new(
            file, "id", "version", "name", "moves", "difficulty", "flag", "colors", "goal", "nogoal", "mix", "spawn", "source", "symbol", "reward",
            "tutorial", "introduce", "with", "map");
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
        LevelDraft draft = new(level, text, items);
        new MapReader(draft, ReadSymbols(text)).Read();
        new SpawnReader(draft).Read();
        // "goal all" counts the supply from the level as it stands, so the items must be placed by
        // now.
        new GoalReader(draft).Read();
        new TutorialReader(draft).Read();
        // Only records the lines for faults; ReadProperties puts the flags into the level.
        foreach (LevelLine line in text.All("flag"))
            draft.Note(line.ReadName<LevelFlags>(0), line);
        level.Properties = new LevelPropertyCollection { Data = [.. ReadProperties(text, index)] };
        try
        {
            LevelCheck.Run(level, items);
        }
        catch (LevelFaultException fault)
        {
            // The check knows parts but no lines; a part that was never noted is reported at the
            // "moves" line.
            throw draft.Locate(fault);
        }

        level.Properties.Data.AddRange(ListRating(new RatedCatalog(items).Rate(level, index)));
        return level;
    }

    private static LevelDifficulty ReadDifficulty(LevelText text) => text.One("difficulty").ReadName<LevelDifficulty>(0);

    /// <summary>
    /// Text joins the values with spaces, so "ABCD 123" has the right length but fails on its
    /// space.
    /// </summary>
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

    /// <summary>The level's own take the place of shared ones.</summary>
    private Dictionary<string, CatalogItem> ReadSymbols(LevelText text)
    {
        // A copy, so that a level's own symbols don't reach the next level. A symbol repeated
        // within the level takes its last item, while a repeat among the shared ones is a fault.
        Dictionary<string, CatalogItem> symbols = new(m_symbols);
        foreach (LevelLine line in text.All("symbol"))
            symbols[line[0]] = items.Find(line, 1);
        return symbols;
    }

    private static IEnumerable<StringKeyValuePair> ListRating(LevelRating rating)
    {
        yield return new StringKeyValuePair("obstacle_hit_count", rating.HitCount.ToString(CultureInfo.InvariantCulture));
        for (int i = 0; i < rating.Stars.Length; i++)
            yield return new StringKeyValuePair($"star_{i}", rating.Stars[i].ToString(CultureInfo.InvariantCulture));
    }

    private IEnumerable<StringKeyValuePair> ReadProperties(LevelText text, int index)
    {
        // Flags of the sequence and of the level add up. They are written as a number, as is the
        // difficulty, whose name goes into DifficultyConfig.
        yield return new StringKeyValuePair("flags", ((int)(sequence.GetFlags(index) | text.Flags)).ToString(CultureInfo.InvariantCulture));
        yield return new StringKeyValuePair("difficulty", ReadDifficulty(text).ToString("D"));
    }
}
