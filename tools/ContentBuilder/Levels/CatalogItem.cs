using System.Text.Json;
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>What levels need to know of an item template.</summary>
internal sealed class CatalogItem(string name, JsonElement json, CatalogChain chain)
{
    public string Name => name;

    public CatalogChain Chain => chain;

    public ItemTemplateId Id { get; } = json.GetProperty("Guid").GetInt32();

    public int Level { get; } = (int)ReadNumber(json, "Level", 1f);

    public int Height { get; } = (int)ReadNumber(json, "m_height", 1f);

    public int GoalCount { get; } = (int)ReadNumber(json, "m_goalCount", 1f);

    public float ScoreMultiplier { get; } = ReadNumber(json, "ScoreMultiplier", 1f);

    /// <summary>Whether the item can be matched.</summary>
    public bool IsColor => HasFlag(BoardFlags.LinkItem);

    public bool IsPotentialGoal => HasFlag(BoardFlags.PotentialGoal);

    public static float ReadNumber(JsonElement json, string field, float defaultValue) =>
        json.TryGetProperty(field, out JsonElement value) ? value.GetSingle() : defaultValue;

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

    private bool HasFlag(BoardFlags flag) =>
        json.TryGetProperty("m_flags", out JsonElement flags) && (Enum.Parse<BoardFlags>(flags.GetString()!) & flag) != 0;
}
