/*
 * Adds the record's two shapes to JsonWriter: plain members, and parameters, which are objects
 * inside a named array. A parameter array is opened with WriteStartParameters, filled by
 * WriteParameter and closed with WriteEndParameters. The overloads that take a key and a value
 * wrap them in an EventParameter, so that type alone decides how a parameter looks.
 */
using JetBrains.Annotations;

namespace Tallbrook.Analytics;

/// <summary>The forms of members and parameters in a record. A text that is null is written as <see cref="NorbelAnalytics.NULL_STR"/>.</summary>
public static class JsonWriterExtensions
{
    public static void WriteKeyValue(this JsonWriter writer, string key, string? value)
    {
        writer.WritePropertyName(key);
        writer.WriteValue(value ?? NorbelAnalytics.NULL_STR);
    }

    public static void WriteKeyValue(this JsonWriter writer, string key, long value)
    {
        writer.WritePropertyName(key);
        writer.WriteValue(value);
    }

    /// <summary>
    /// A value that isn't finite ends up as 0.0, as the writer replaces it.
    /// </summary>
    public static void WriteKeyValue(this JsonWriter writer, string key, double value)
    {
        writer.WritePropertyName(key);
        writer.WriteValue(value);
    }

    /// <summary>
    /// Leaves the array open; without WriteEndParameters later members would land inside it.
    /// </summary>
    public static void WriteStartParameters(this JsonWriter writer, string arrayName)
    {
        writer.WritePropertyName(arrayName);
        writer.WriteStartArray();
    }

    public static void WriteEndParameters(this JsonWriter writer) => writer.WriteEndArray();

    public static void WriteParameter(this JsonWriter writer, string key, string? value) => writer.WriteParameter(new EventParameter(key, value));

    [PublicAPI]
    public static void WriteParameter(this JsonWriter writer, string key, long value) => writer.WriteParameter(new EventParameter(key, value));

    [PublicAPI]
    public static void WriteParameter(this JsonWriter writer, string key, double value) => writer.WriteParameter(new EventParameter(key, value));

    /// <summary>
    /// The key "level" with the whole number 5 gives {"key":"level","int_value":5}.
    /// </summary>
    public static void WriteParameter(this JsonWriter writer, in EventParameter parameter)
    {
        writer.WriteStartObject();
        parameter.WriteTo(writer);
        writer.WriteEndObject();
    }

    [PublicAPI]
    public static void WriteStringCollection(this JsonWriter writer, string collectionName, IEnumerable<string?> strings)
    {
        writer.WriteStartParameters(collectionName);
        // Elements are bare texts, not parameter objects. A null one becomes "_null_" and keeps
        // its place; an empty collection gives [].
        foreach (string? text in strings)
            writer.WriteValue(text ?? NorbelAnalytics.NULL_STR);
        writer.WriteEndArray();
    }
}
