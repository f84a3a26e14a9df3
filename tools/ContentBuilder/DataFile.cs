using System.Text.Json;
using System.Text.Json.Nodes;
using Tallbrook.Engine.Assets;

namespace Tallbrook.ContentBuilder;

/// <summary>
/// A file of designer data. Without a type of its own it is a table: each of its fields becomes an asset in a folder named after
/// the file. A field with a slash in its name gives the asset's whole name, so that one file can hold all the data of one
/// feature. An entry can begin from one above it: with <c>"$like": "items/obstacles/crate_1"</c> it says only what differs.
/// Where each object of a list has a type of its own, as components do, it replaces the one of that type in the model's list, or
/// comes after all.
/// </summary>
internal sealed class DataFile : IDisposable
{
    private const string TypeKey = "$type";
    private const string LikeKey = "$like";

    private readonly string m_path;
    private readonly JsonSource m_source;

    /// <summary>The assets as they stand in the file.</summary>
    private readonly Dictionary<string, JsonElement> m_entries = new(StringComparer.Ordinal);

    /// <exception cref="ContentException">The file is no JSON, or an entry's name or model is wrong.</exception>
    public DataFile(string contentFolder, string path)
    {
        m_path = path;
        m_source = Parse(path);
        string name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(contentFolder, "data"), path), null).Replace('\\', '/');
        if (Root.ValueKind != JsonValueKind.Object || Root.TryGetProperty(TypeKey, out _))
        {
            Add(name, Root);
            return;
        }

        foreach (JsonProperty entry in Root.EnumerateObject())
            Add(entry.Name.Contains('/', StringComparison.Ordinal) ? entry.Name : $"{name}/{entry.Name}", entry.Value);
    }

    public JsonElement Root => m_source.Root;

    /// <summary>By their whole names, in the order of the file.</summary>
    public OrderedDictionary<string, JsonElement> Assets { get; } = new(StringComparer.Ordinal);

    /// <exception cref="ContentException">The file is no JSON.</exception>
    public static JsonSource Parse(string path)
    {
        try
        {
            return new JsonSource(path, File.ReadAllBytes(path));
        }
        catch (DesignerDataException exception) when (exception.InnerException is JsonException fault)
        {
            throw new ContentException(path, fault);
        }
    }

    /// <param name="where">A value of the file itself.</param>
    public ContentException Fault(JsonElement where, string message) => new(m_path, m_source.LineOf(where), 1, message);

    public ContentException Fault(string asset, string message) => Fault(m_entries[asset], message);

    public void Dispose() => m_source.Dispose();

    private void Add(string asset, JsonElement entry)
    {
        if (!m_entries.TryAdd(asset, entry))
            throw Fault(entry, $"There is another \"{asset}\" above.");
        Assets.Add(asset, Complete(entry));
    }

    /// <summary>The entry with all that it has from its model.</summary>
    private JsonElement Complete(JsonElement entry)
    {
        if (entry.ValueKind != JsonValueKind.Object || !entry.TryGetProperty(LikeKey, out JsonElement like))
            return entry;
        if (!Assets.TryGetValue(like.ToString(), out JsonElement model) || model.ValueKind != JsonValueKind.Object)
            throw Fault(like, $"There is no \"{like}\" above.");
        JsonObject whole = JsonObject.Create(model)!;
        foreach (JsonProperty field in entry.EnumerateObject().Where(static field => !field.NameEquals(LikeKey)))
        {
            JsonNode? value = field.Value.Deserialize<JsonNode>();
            whole[field.Name] = value is JsonArray { Count: > 0 } own && whole[field.Name] is JsonArray old && HasOneOfEachType(own) && HasOneOfEachType(old)
                ? Merge(old, own)
                : value;
        }

        return JsonSerializer.SerializeToElement(whole);
    }

    private static bool HasOneOfEachType(JsonArray list) => list.Select(TypeOf).OfType<string>().Distinct().Count() == list.Count;

    private static JsonArray Merge(JsonArray old, JsonArray own)
    {
        JsonArray merged = (JsonArray)old.DeepClone();
        foreach (JsonNode item in own.Select(static item => item!.DeepClone()))
        {
            int place = merged.ToList().FindIndex(other => TypeOf(other) == TypeOf(item));
            if (place < 0)
                merged.Add(item);
            else
                merged[place] = item;
        }

        return merged;
    }

    private static string? TypeOf(JsonNode? item) => (string?)(item as JsonObject)?[TypeKey];
}
