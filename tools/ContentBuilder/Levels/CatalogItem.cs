/*
 * Gives levels typed access to the JSON of one item template. Id, sizes, counts and the layer are
 * read once, when the item is made; flags and components are looked up in the JSON at each call.
 * The element must therefore outlive its document, which is why the catalog's readers clone it.
 */
using System.Text.Json;
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>What levels need to know of an item template.</summary>
internal sealed class CatalogItem(string name, JsonElement json, CatalogChain chain)
{
    public string Name => name;

    public CatalogChain Chain => chain;

    public ItemTemplateId Id { get; } = json.GetProperty("Guid").GetInt32();

    /// <summary>
    /// Goes through a float and drops any fraction, so 2.9 becomes 2; without the field the level
    /// is 1.
    /// </summary>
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

    /// <summary>Whether the item lies on another one.</summary>
    public bool IsCover => Layer > Layer.Default && (ReadEnum<CollisionLayer>(json, "m_additionalCollisionLayers") & CollisionLayer.Default) == 0;

    public bool IsPotentialGoal => HasFlag(BoardFlags.PotentialGoal);

    /// <summary>
    /// The default stands in only for a missing field; a value that is no number throws.
    /// </summary>
    public static float ReadNumber(JsonElement json, string field, float defaultValue) =>
        json.TryGetProperty(field, out JsonElement value) ? value.GetSingle() : defaultValue;

    public bool HasComponent(string type) => FindComponent(type) is not null;

    public JsonElement? FindComponent(string type)
    {
        if (!json.TryGetProperty("Components", out JsonElement components))
            return null;
        foreach (JsonElement component in components.EnumerateArray())
        {
            // The first match wins. Entries that aren't objects are skipped, but an object without
            // a "$type" throws.
            if (component.ValueKind == JsonValueKind.Object && component.GetProperty("$type").ValueEquals(type))
                return component;
        }

        return null;
    }

    /// <summary>
    /// Enum.Parse also takes names joined by commas, so "A, B" sets both flags; an unknown name
    /// throws.
    /// </summary>
    private static T ReadEnum<T>(JsonElement json, string field)
        where T : struct, Enum => json.TryGetProperty(field, out JsonElement value) ? Enum.Parse<T>(value.GetString()!) : default;

    private bool HasFlag(BoardFlags flag) => (ReadEnum<BoardFlags>(json, "m_flags") & flag) != 0;
}
