/*
 * Parses a JSON text and hands out its values through readers that check the kind first, so a
 * wrong value ends in a DesignerDataException instead of a bare parser error. The elements carry
 * no position of their own. Messages therefore find a value by where its raw bytes lie inside the
 * kept text, then count lines up to there and walk down from the root for its path. This works
 * only for elements of this document, and only until it is disposed.
 */
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;

namespace Tallbrook.Engine.Assets;

/// <summary>A JSON text whose faults are told with source, line and field.</summary>
internal sealed class JsonSource : IDisposable
{
    private static readonly JsonDocumentOptions s_options = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private readonly string m_name;
    private readonly ReadOnlyMemory<byte> m_text;
    private readonly JsonDocument m_document;

    /// <param name="name">What messages call the text, mostly its path.</param>
    /// <exception cref="DesignerDataException">The text is no JSON.</exception>
    public JsonSource(string name, ReadOnlyMemory<byte> text)
    {
        m_name = name;
        // The parser refuses a byte order mark, so its three bytes are cut off. Offsets count from
        // behind it, which leaves line numbers as they were.
        m_text = text.Span.StartsWith(Encoding.UTF8.Preamble) ? text[3..] : text;
        try
        {
            // The document reads from this memory without copying it, so the bytes must stay
            // unchanged while it lives; OffsetOf relies on the same sharing.
            m_document = JsonDocument.Parse(m_text, s_options);
        }
        catch (JsonException exception)
        {
            // The message tells the line as well, counted from 0.
            throw new DesignerDataException($"{name}({exception.LineNumber + 1}): {exception.Message.Split(" LineNumber:")[0]}", exception);
        }
    }

    public JsonElement Root => m_document.RootElement;

    public void Dispose() => m_document.Dispose();

    /// <summary>The message with the source, the line and the path of the value that it is about.</summary>
    public string Locate(JsonElement value, string message)
    {
        StringBuilder path = new();
        AppendPath(Root, OffsetOf(value), path);
        return $"{m_name}({LineOf(value)}): {path}{(path.Length > 0 ? ": " : "")}{message}";
    }

    /// <summary>Counted from 1.</summary>
    public int LineOf(JsonElement value) => 1 + m_text.Span[..OffsetOf(value)].Count((byte)'\n');

    public DesignerDataException Fault(JsonElement value, string message) => new(Locate(value, message));

    /// <summary>Refuses anything but an object with some of the named fields.</summary>
    public void Expect(JsonElement json, params ReadOnlySpan<string> names)
    {
        foreach (JsonProperty field in Fields(json))
        {
            if (!names.Contains(field.Name))
                throw Fault(field.Value, $"There is no such field here, but {string.Join(", ", names.ToArray())}.");
        }
    }

    public JsonElement.ObjectEnumerator Fields(JsonElement json) =>
        json.ValueKind == JsonValueKind.Object ? json.EnumerateObject() : throw Fault(json, "Expected an object.");

    public JsonElement.ArrayEnumerator Items(JsonElement json) =>
        json.ValueKind == JsonValueKind.Array ? json.EnumerateArray() : throw Fault(json, "Expected a list.");

    public string Text(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? json.GetString()! : throw Fault(json, "Expected a text.");

    public float Number(JsonElement json) =>
        json.ValueKind == JsonValueKind.Number && json.GetSingle() is var number && float.IsFinite(number)
            ? number
            : throw Fault(json, "Expected a number.");

    public bool Flag(JsonElement json) =>
        json.ValueKind is JsonValueKind.True or JsonValueKind.False ? json.GetBoolean() : throw Fault(json, "Expected true or false.");

    private int OffsetOf(JsonElement json)
    {
        // Overlaps compares memory addresses, not contents, so equal values in different places
        // keep their own offsets.
        m_text.Span.Overlaps(JsonMarshal.GetRawUtf8Value(json), out int offset);
        return offset;
    }

    /// <summary>
    /// Siblings never share bytes, so at most one child matches on each level. In {"a":[5,7]} the 7
    /// lies at offset 8, inside the list's 5 to 9, which gives "a" and then "[1]". The root itself
    /// gets an empty path.
    /// </summary>
    private void AppendPath(JsonElement json, int offset, StringBuilder path)
    {
        if (json.ValueKind == JsonValueKind.Object)
        {
            foreach (JsonProperty field in json.EnumerateObject())
            {
                if (Holds(field.Value, offset))
                    AppendPath(field.Value, offset, path.Append(path.Length > 0 ? "." : "").Append(field.Name));
            }
        }
        else if (json.ValueKind == JsonValueKind.Array)
        {
            int index = 0;
            foreach (JsonElement item in json.EnumerateArray())
            {
                if (Holds(item, offset))
                    AppendPath(item, offset, path.Append('[').Append(index).Append(']'));
                index++;
            }
        }
    }

    private bool Holds(JsonElement json, int offset)
    {
        int start = OffsetOf(json);
        return offset >= start && offset < start + JsonMarshal.GetRawUtf8Value(json).Length;
    }
}
