/*
 * Turns an event into the JSON text that is kept and sent. Serialize lets the event write itself
 * into a pooled buffer, then ReplacePlaceholders swaps the markers of deferred values for what the
 * config knows by then. CurrentStringBuilder and the escaping buffer are static, so only one
 * record can be in the making at a time.
 */
using System.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

public sealed partial class AnalyticsManager
{
    private const bool IndentMode = ApplicationUtility.IsEditor;

    private static readonly (string Placeholder, string Key)[] s_placeholders =
    [
        .. new[] { "firebase_installation_id", "firebase_user_id", "app_tracking_permission", "norbel_persistent_id" }
            .Select(key => (CommonAnalyticsValues.Deferred(key), key)),
    ];

    private static readonly StringBuilder s_escaped = new();

    /// <summary>The buffer of the record that is being written, for events that append finished text to it.</summary>
    public static StringBuilder? CurrentStringBuilder { get; private set; }

    /// <summary>Puts the values that are known by now in the place of their placeholders, and "not_set" for the others.</summary>
    public static void ReplacePlaceholders(StringBuilder buffer)
    {
        try
        {
            int start = IndexOf(buffer, CommonAnalyticsValues.DEFERRED_START, 0);
            while (start >= 0)
            {
                int end = IndexOf(buffer, CommonAnalyticsValues.DEFERRED_END, start + CommonAnalyticsValues.DEFERRED_START.Length);
                // A start marker without an end leaves the rest of the text as it is.
                if (end < 0)
                    return;
                int length = Replace(buffer, start, end + CommonAnalyticsValues.DEFERRED_END.Length - start);
                // Goes on behind what now stands there, so an inserted value is not searched for
                // markers and an unknown placeholder is passed over instead of being found
                // forever. A placeholder at 100 that became "not_set" continues at 107.
                start = IndexOf(buffer, CommonAnalyticsValues.DEFERRED_START, start + length);
            }
        }
        catch (Exception exception)
        {
            // The replacements made before a failure stay in the buffer, and the record is still
            // used.
            Report("Failed to replace placeholders", exception);
        }
    }

    /// <returns>The length of what stands there afterwards.</returns>
    private static int Replace(StringBuilder buffer, int start, int length)
    {
        foreach ((string placeholder, string key) in s_placeholders)
        {
            // The cheap comparison of lengths comes first and spares most searches of the buffer.
            if (placeholder.Length != length || IndexOf(buffer, placeholder, start) != start)
                continue;
            // The value lands inside a JSON string that is already written, so quotes and the like
            // must be escaped here.
            string value = JsonWriter.AppendEscaped(s_escaped.Clear(), Config.Get(key, "not_set")).ToString();
            buffer.Remove(start, length).Insert(start, value);
            return value.Length;
        }

        return length;
    }

    /// <summary>Goes by chunks: the indexer of a buffer that has grown walks through all of them for each character.</summary>
    private static int IndexOf(StringBuilder buffer, string text, int from)
    {
        int chunkStart = 0;
        foreach (ReadOnlyMemory<char> chunk in buffer.GetChunks())
        {
            // Converts the position in the buffer to one in this chunk. With a first chunk of 16
            // characters and from = 20, the first is skipped and the second starts at 4. The text
            // must not be empty, as its first character is what is looked for.
            int next = Math.Max(from - chunkStart, 0);
            while (next < chunk.Length && chunk.Span[next..].IndexOf(text[0]) is >= 0 and int offset)
            {
                // Compares through the buffer and not the chunk, so a match that runs across a
                // chunk boundary is found too.
                if (StandsAt(buffer, text, chunkStart + next + offset))
                    return chunkStart + next + offset;
                next += offset + 1;
            }

            chunkStart += chunk.Length;
        }

        return -1;
    }

    private static bool StandsAt(StringBuilder buffer, string text, int index)
    {
        int same = 0;
        // A text that would run past the end of the buffer does not match.
        while (same < text.Length && index + same < buffer.Length && buffer[index + same] == text[same])
            same++;
        return same == text.Length;
    }

    private SerializedEvent Serialize(AnalyticsEvent evt)
    {
        StringBuilder buffer = StringBuilderPool.Get().Clear();
        try
        {
            JsonWriter writer = new(buffer, IndentMode);
            writer.WriteStartObject();
            writer.WriteStartParameters(evt.event_name);
            writer.WriteStartObject();
            // Set before the event writes, and cleared in the finally block, so that nothing can
            // append to a buffer that has gone back to the pool.
            CurrentStringBuilder = buffer;
            evt.WriteTo(writer);
            writer.WriteEndObject();
            writer.WriteEndArray();
            writer.WriteEndObject();
        }
        catch
        {
            // On failure the buffer returns to the pool here; on success it goes to the
            // SerializedEvent with the record.
            StringBuilderPool.Release(buffer);
            throw;
        }
        finally
        {
            CurrentStringBuilder = null;
        }

        ReplacePlaceholders(buffer);
        return new SerializedEvent(evt.local_event_id, evt.event_name, evt.timestamp, buffer);
    }
}
