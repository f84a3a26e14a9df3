/*
 * Collects the tutorials of a level in two steps. Read first goes through the lines in the order
 * of the text, opening an entry for each tutorial or card and adding settings to the latest one.
 * Only then does it turn the settings into JSON text and add the entries to the level. Names of
 * items become ids on the way, and a value that can't be read is a fault at its line.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Reads a level's tutorials. "tutorial first_match Match" begins one of the
/// kind MatchTutorial, and each "with SETTING VALUE" below it gives a setting: words for texts, cells as "3,2" from the lower left
/// 0,0, items by their names, anything else as JSON. "introduce crate_1 Crate: Match next to it!" is the card of a new item.
/// </summary>
internal sealed class TutorialReader(LevelDraft draft)
{
    private const string CardKind = "HighlightIconWithTemplateId";

    public void Read()
    {
        List<(LevelLine Line, string Name, string Kind, JsonObject Settings)> tutorials = [];
        // The three words come as separate lists. Sorting by line number restores the order of the
        // text, without which a "with" would land on the wrong tutorial.
        foreach (LevelLine line in draft.Text.All("tutorial").Concat(draft.Text.All("introduce")).Concat(draft.Text.All("with")).OrderBy(line => line.Number))
        {
            // A "with" below an "introduce" changes the card: "with TapToSkipDelay 2" replaces the
            // preset 1.
            if (line.Word == "tutorial")
                tutorials.Add((line, line[0], line[1], []));
            else if (line.Word == "introduce")
                tutorials.Add((line, $"new_{line[0]}", CardKind, ReadCard(line)));
            else if (tutorials.Count > 0)
                tutorials[^1].Settings[line[0]] = ReadSetting(line);
            else
                throw line.Fault("There is no tutorial before.");
        }

        // The settings are written out only now, because any later "with" could still have changed
        // them. A level without tutorials keeps its Tutorials as they were.
        foreach ((LevelLine line, string name, string kind, JsonObject settings) in tutorials)
            (draft.Level.Tutorials ??= []).Add(draft.Note(new TutorialEntry(kind + "Tutorial", settings.ToJsonString(), name), line));
    }

    private static JsonObject Id(int value) => new() { ["Value"] = value };

    /// <summary>
    /// The result is null for the JSON word null. Text that isn't JSON, such as a bare word or
    /// nothing at all, becomes a fault at its line.
    /// </summary>
    private static JsonNode? ReadJson(LevelLine line, string text)
    {
        try
        {
            return JsonNode.Parse(text);
        }
        catch (JsonException)
        {
            throw line.Fault($"\"{text}\" is no value.");
        }
    }

    /// <summary>
    /// Only the first colon parts, so the text may have more: "Crate: Match 3: go!" gives the name
    /// "Crate" and the text "Match 3: go!".
    /// </summary>
    private JsonObject ReadCard(LevelLine line) =>
        string.Join(' ', line.Values[1..]).Split(':', 2, StringSplitOptions.TrimEntries) is [var name, var text]
            ? new JsonObject
            {
                ["targetItemTemplateId"] = Id(draft.Items.Find(line, 0).Id),
                ["ItemName"] = name,
                ["ItemNameTextFontSize"] = 120,
                ["UseGoalIcon"] = true,
                ["Text"] = text,
                ["TextBoxPosition"] = new JsonArray(0.5, 0.3),
                ["TextBoxWidth"] = 860,
                ["TapToSkip"] = true,
                ["TapToSkipDelay"] = 1,
            }
            : throw line.Fault("A colon parts the name from the text.");

    private JsonNode? ReadSetting(LevelLine line)
    {
        IEnumerable<int> values = Enumerable.Range(1, line.Values.Length - 1);
        string text = string.Join(' ', line.Values[1..]);
        // The order matters: exact names come first, then any name with "Slots" in it, which takes
        // one or more cells, and the rest is JSON. So "true" stays a word under "Text" but becomes
        // a boolean under a name not listed.
        return line[0] switch
        {
            "Text" or "TextSecond" or "ItemName" or "Image" or "Prefab" => text,
            "Target" or "TargetRow" or "TargetColumn" or "m_targetSlot" => ReadCell(line, 1),
            "TargetChainId" => Id(draft.Items.Find(line, 1).Chain.Id),
            "TargetChainIds" => new JsonArray([.. values.Select(i => Id(draft.Items.Find(line, i).Chain.Id))]),
            "targetItemTemplateId" => Id(draft.Items.Find(line, 1).Id),
            var name when name.Contains("Slots", StringComparison.Ordinal) =>
                new JsonObject { ["Slots"] = new JsonArray([.. values.Select(i => ReadCell(line, i))]) },
            _ => ReadJson(line, text),
        };
    }

    /// <summary>
    /// "3,2" gives X 3 and Y 2, while "3" and "3,2,1" fail because there must be exactly two parts.
    /// </summary>
    private static JsonObject ReadCell(LevelLine line, int index) =>
        line[index].Split(',') is [var column, var row] && int.TryParse(column, out int x) && int.TryParse(row, out int y)
            ? new JsonObject { ["X"] = x, ["Y"] = y }
            : throw line.Fault($"A cell looks like 3,2, not {line[index]}.");
}
