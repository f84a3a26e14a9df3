using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tallbrook.Board.Model.Levels;

/// <summary>What levels need to know of an item template.</summary>
internal sealed class CatalogItem(string name, JsonElement json, CatalogChain chain)
{
    public string Name => name;

    public CatalogChain Chain => chain;

    public ItemTemplateId Id { get; } = json.GetProperty("Guid").GetInt32();

    public int Level { get; } = (int)ReadNumber(json, "Level", 1f);

    public int Width { get; } = (int)ReadNumber(json, "m_width", 1f);

    public int Height { get; } = (int)ReadNumber(json, "m_height", 1f);

    public int GoalCount { get; } = (int)ReadNumber(json, "m_goalCount", 1f);

    public float ScoreMultiplier { get; } = ReadNumber(json, "ScoreMultiplier", 1f);

    /// <summary>Whether the item can be matched.</summary>
    public bool IsColor => HasFlag(BoardFlags.LinkItem);

    /// <summary>Whether nothing in the item's cells can be matched.</summary>
    public bool DisablesLink => HasFlag(BoardFlags.DisableLink);

    public Layer Layer { get; } = ReadEnum<Layer>(json, "m_layer");

    public BoardFlags Flags { get; } = ReadEnum<BoardFlags>(json, "m_flags");

    /// <summary>No two items in a cell share one.</summary>
    public CollisionLayer CollisionLayers => ReadEnum<CollisionLayer>(json, "m_additionalCollisionLayers") | Enum.Parse<CollisionLayer>(Layer.ToString());

    /// <summary>Whether the item leaves no room for a colour.</summary>
    public bool FillsCell => (CollisionLayers & CollisionLayer.Default) != 0;

    public bool IsPotentialGoal => HasFlag(BoardFlags.PotentialGoal);

    public static float ReadNumber(JsonElement json, string field, float defaultValue) =>
        json.TryGetProperty(field, out JsonElement value) ? value.GetSingle() : defaultValue;

    /// <summary>A number or an id in one of the item's components; 0 if it isn't there.</summary>
    public int ReadNumber(string component, string field) => ReadId(FindComponent(component), field);

    /// <summary>Ids are written plain or as objects. 0 if it isn't there.</summary>
    public static int ReadId(JsonElement? owner, string field) =>
        owner is { } found && found.TryGetProperty(field, out JsonElement value)
            ? (value.ValueKind == JsonValueKind.Object ? value.GetProperty("Value") : value).GetInt32()
            : 0;

    public bool HasComponent(string type) => FindComponent(type) is not null;

    public JsonElement? FindComponent(string type)
    {
        if (!json.TryGetProperty("Components", out JsonElement components))
            return null;
        foreach (JsonElement component in components.EnumerateArray())
        {
            if (component.ValueKind == JsonValueKind.Object && component.GetProperty("$type").ValueEquals(type))
                return component;
        }

        return null;
    }

    /// <summary>The copy that a level makes for itself, with another size and some other components.</summary>
    public CatalogItem CopyFor(CatalogChain ownChain, ItemLevelOverrideData changes)
    {
        JsonObject copy = JsonObject.Create(json)!;
        copy["Guid"] = changes.Guid;
        copy["m_width"] = changes.Width;
        copy["m_height"] = changes.Height;
        JsonArray components = copy["Components"]?.AsArray() ?? [];
        foreach ((string type, string values) in changes.ComponentTypes.Zip(changes.Components))
        {
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is JsonObject old && (string?)old["$type"] == type)
                {
                    JsonObject component = JsonNode.Parse(values)!.AsObject();
                    component["$type"] = type;
                    components[i] = component;
                }
            }
        }

        return new CatalogItem(name, JsonSerializer.SerializeToElement(copy), ownChain);
    }

    private static T ReadEnum<T>(JsonElement json, string field)
        where T : struct, Enum => json.TryGetProperty(field, out JsonElement value) ? Enum.Parse<T>(value.GetString()!) : default;

    private bool HasFlag(BoardFlags flag) => (Flags & flag) != 0;
}
