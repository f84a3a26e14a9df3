/*
 * Carries one event between memory, the disk and the collector. Only the fields marked for JSON
 * are stored, so the time and the content travel as strings: OnBeforeSave fills the content
 * string, and OnAfterLoad turns both back into their working form. Copies of the struct share one
 * StringBuilder.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Serialization;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>An event as text, on its way to a dispatcher and to the disk. Equal by its id, ordered by its time.</summary>
public struct SerializedEvent(string? eventId, string? eventName, long timestamp, StringBuilder? content)
    : IEquatable<SerializedEvent>, IComparable<SerializedEvent>
{
    [JsonInclude]
    public string? EventId = eventId;

    [JsonInclude]
    public string? EventName = eventName;

    [JsonInclude]
    public string? TimestampStr = timestamp.ToString(CultureInfo.InvariantCulture);

    public long Timestamp = timestamp;

    /// <summary>From the manager's pool; whoever is last to need it gives it back.</summary>
    public StringBuilder? Content = content;

    [JsonInclude]
    private string? m_contentStr;

    public static bool operator ==(SerializedEvent left, SerializedEvent right) => left.Equals(right);

    public static bool operator !=(SerializedEvent left, SerializedEvent right) => !left.Equals(right);

    /// <summary>
    /// Also keeps the text in m_contentStr, which is what gets saved. It changes only the copy of
    /// the struct that it is called on.
    /// </summary>
    public string? GetContentAsString() => m_contentStr = Content?.ToString();

    public void OnBeforeSave() => GetContentAsString();

    /// <param name="buffer">Becomes the content.</param>
    public void OnAfterLoad(StringBuilder buffer)
    {
        if (string.IsNullOrWhiteSpace(TimestampStr))
            TimestampStr = "0";
        // A text such as "abc" is logged and leaves Timestamp at 0, so the event still loads and
        // sorts ahead of later ones.
        if (!long.TryParse(TimestampStr, CultureInfo.InvariantCulture, out Timestamp))
            Log.Exception(new FormatException($"Failed to parse timestamp for {EventName}: {TimestampStr}"));
        Content = buffer.Clear().Append(m_contentStr);
        m_contentStr = null;
    }

    /// <summary>
    /// The content needs at least 9 characters, and the id and name at least 2 each.
    /// </summary>
    public readonly bool IsValid() =>
        IsName(EventId) && IsName(EventName) && !string.IsNullOrWhiteSpace(TimestampStr) && Timestamp >= 0 && Content is { Length: > 8 };

    /// <summary>
    /// Goes by time alone, unlike Equals: events "a1" and "b2" of the same millisecond are unequal,
    /// yet a sorted set takes them for one.
    /// </summary>
    public readonly int CompareTo(SerializedEvent other) => Timestamp.CompareTo(other.Timestamp);

    public readonly bool Equals(SerializedEvent other) => EventId == other.EventId;

    public override readonly bool Equals(object? obj) => obj is SerializedEvent other && Equals(other);

    public override readonly int GetHashCode() => EventId?.GetHashCode(StringComparison.Ordinal) ?? 0;

    public override readonly string ToString() => $"{{EventId: {EventId}, EventName: {EventName}, Timestamp: {Timestamp}, Content: {Content}}}";

    private static bool IsName(string? text) => !string.IsNullOrWhiteSpace(text) && text.Length >= 2;
}
