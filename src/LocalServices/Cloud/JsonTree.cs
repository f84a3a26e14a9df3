using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.LocalServices;

/// <summary>A JSON object in a file of its own, read when it is first needed.</summary>
internal sealed class JsonTree(string path)
{
    /// <summary>For files that are edited by hand.</summary>
    public static readonly JsonDocumentOptions Lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
    };

    private static readonly JsonSerializerOptions s_indented = new() { WriteIndented = true };

    private JsonObject? m_root;
    private bool m_isEdited;

    private JsonObject Root => m_root ??= Load();

    /// <returns>Null if nothing is there.</returns>
    public JsonNode? Find(params IEnumerable<string> steps) =>
        steps.Aggregate((JsonNode?)Root, static (node, step) => (node as JsonObject)?[step]);

    public IEnumerable<KeyValuePair<string, JsonNode>> Children(params IEnumerable<string> steps) =>
        (Find(steps) as JsonObject ?? []).Where(static child => child.Value is not null)!;

    /// <summary>The object at the place, made if need be. Whatever is done to it is stored by the next commit.</summary>
    public JsonObject Edit(params IEnumerable<string> steps)
    {
        m_isEdited = true;
        return steps.Aggregate(Root, static (node, step) => node[step] as JsonObject ?? (JsonObject)(node[step] = new JsonObject()));
    }

    public void Commit()
    {
        if (m_isEdited)
            AtomicFile.Write(path, Encoding.UTF8.GetBytes(Root.ToJsonString(s_indented)));
        m_isEdited = false;
    }

    public void RollBack()
    {
        if (m_isEdited)
            m_root = null;
        m_isEdited = false;
    }

    private JsonObject Load()
    {
        try
        {
            return !File.Exists(path) ? []
                : JsonNode.Parse(File.ReadAllText(path), null, Lenient) as JsonObject ?? throw new JsonException("An object is expected.");
        }
        catch (JsonException exception)
        {
            File.Move(path, path + ".damaged", overwrite: true);
            Log.ExceptionMainThread(new InvalidDataException($"The local cloud's {path} is damaged and has been put aside: {exception.Message}"));
            return [];
        }
    }
}
