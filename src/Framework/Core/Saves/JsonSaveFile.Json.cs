/*
 * Turns StringMap into one flat JSON object in UTF-8 and back. Reading empties the map, then
 * stores each text, number or boolean under the property name seen last, so {"a":{"b":1}} ends as
 * b = "1". Writing fills m_json, which the save methods hand on to the disk. A failed read leaves
 * the map partly filled, and the caller decides whether to keep that or read another file.
 */
using System.Buffers;
using System.Text;
using System.Text.Json;

namespace Tallbrook.Framework.Core;

public sealed partial class JsonSaveFile
{
    private static readonly JsonReaderOptions s_readerOptions = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private static readonly SearchValues<char> s_escapedCharacters =
        SearchValues.Create(['"', '\\', .. Enumerable.Range(0, 32).Select(c => (char)c), '\u0085', '\u2028', '\u2029']);

    /// <summary>Takes over the values of all objects in the text, whatever their type and depth.</summary>
    /// <returns>Whether the text is a whole object; otherwise the values up to the fault are there.</returns>
    private bool TryReadJson(ReadOnlySpan<byte> json)
    {
        StringMap.Clear();
        // Utf8JsonReader rejects a byte order mark, which WriteJson puts before the first write
        // after opening.
        if (json.StartsWith(Encoding.UTF8.Preamble))
            json = json[Encoding.UTF8.Preamble.Length..];
        Utf8JsonReader reader = new(json, s_readerOptions);
        string? key = null;
        try
        {
            bool isObject = reader.Read() && reader.TokenType == JsonTokenType.StartObject;
            // Reading on past the closing brace makes cut-off text or trailing garbage throw, so
            // both count as damage. In an array the last value wins: "a":[1,2] gives "2".
            while (isObject && reader.Read())
            {
                if (reader.TokenType == JsonTokenType.PropertyName)
                    key = reader.GetString()!;
                else if (ReadValue(ref reader) is { } value)
                    StringMap[key!] = value;
            }

            return isObject;
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>Values other than strings come from files that somebody has edited.</summary>
    private static string? ReadValue(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.String => reader.GetString(),
        JsonTokenType.True => "1",
        JsonTokenType.False => "0",
        JsonTokenType.Number when reader.ValueSpan.ContainsAny(".eE"u8) => TypeConverter.Convert<double, string>(reader.GetDouble()),
        JsonTokenType.Number => Encoding.UTF8.GetString(reader.ValueSpan),
        _ => null,
    };

    private void WriteJson()
    {
        // Reuses the memory that SaveInBackground passed to WriteLater, so TryPrepareWrite must
        // call WaitForBackup before it comes here.
        m_json.ResetWrittenCount();
        if (!m_isMarked)
            m_json.Write(Encoding.UTF8.Preamble);
        m_json.Write("{"u8);
        bool isFirst = true;
        foreach ((string key, string value) in StringMap)
        {
            if (!isFirst)
                m_json.Write(","u8);
            isFirst = false;
            WriteText(key);
            m_json.Write(":"u8);
            WriteText(value);
        }

        m_json.Write("}"u8);
    }

    /// <summary>Escapes no more than it must; the writers of the library escape emoji and others too.</summary>
    private void WriteText(ReadOnlySpan<char> text)
    {
        m_json.Write("\""u8);
        // Copies the run before each special character, then its escape: a"b goes out as a, \", b.
        // No surrogate is in the set, so a cut never splits an emoji.
        for (int i = text.IndexOfAny(s_escapedCharacters); i >= 0; i = text.IndexOfAny(s_escapedCharacters))
        {
            Encoding.UTF8.GetBytes(text[..i], m_json);
            Encoding.UTF8.GetBytes(Escape(text[i]), m_json);
            text = text[(i + 1)..];
        }

        Encoding.UTF8.GetBytes(text, m_json);
        m_json.Write("\""u8);
    }

    private static string Escape(char character) => character switch
    {
        '"' => "\\\"",
        '\\' => @"\\",
        '\b' => @"\b",
        '\t' => @"\t",
        '\n' => @"\n",
        '\f' => @"\f",
        '\r' => @"\r",
        _ => $"\\u{(int)character:x4}",
    };
}
