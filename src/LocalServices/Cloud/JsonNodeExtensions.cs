using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tallbrook.LocalServices;

internal static class JsonNodeExtensions
{
    /// <returns>Null for anything but a text.</returns>
    public static string? AsText(this JsonNode? node) => node?.GetValueKind() == JsonValueKind.String ? (string?)node : null;

    /// <returns>0 for anything but a whole number.</returns>
    public static long AsNumber(this JsonNode? node) =>
        node is not JsonValue value ? 0 : value.TryGetValue(out long large) ? large : value.TryGetValue(out int small) ? small : 0;

    /// <summary>A new object with copies of these members.</summary>
    public static JsonObject Pick(this JsonNode node, params IEnumerable<string> names) =>
        new(names.Select(name => KeyValuePair.Create(name, node[name]?.DeepClone())));

    public static JsonObject With(this JsonObject target, string name, JsonNode? value)
    {
        target[name] = value;
        return target;
    }

    public static JsonArray ToJsonArray(this IEnumerable<JsonNode> nodes) => [.. nodes];
}
