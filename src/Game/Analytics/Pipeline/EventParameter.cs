/*
 * Holds a key with a text, a whole number or a fraction, and writes itself as the members of a
 * JSON object. Each constructor fills one of the three value fields, and WriteTo leaves out those
 * that are null, so a record shows the type by the member's name.
 */
namespace Tallbrook.Analytics;

/// <summary>A named value of an event. Parameters with the same key are equal, whatever their values.</summary>
public struct EventParameter : IEquatable<EventParameter>
{
    /// <summary>
    /// Has all three values set, so WriteTo emits every member: the key and text as "_null_",
    /// int_value as -999 and float_value as -999.0.
    /// </summary>
    public static readonly EventParameter Default = new(NorbelAnalytics.NULL_STR, NorbelAnalytics.NULL_STR)
    {
        int_value = NorbelAnalytics.NULL_INT,
        float_value = NorbelAnalytics.NULL_FLOAT,
    };

    public string? key;
    public string? string_value;
    public long? int_value;
    public double? float_value;

    /// <summary>
    /// A null text becomes "_null_", so that string_value is still written.
    /// </summary>
    public EventParameter(string? key, string? value) => (this.key, string_value) = (key, value ?? NorbelAnalytics.NULL_STR);

    public EventParameter(string? key, long value) => (this.key, int_value) = (key, value);

    public EventParameter(string? key, double value) => (this.key, float_value) = (key, value);

    /// <summary>
    /// True is stored as int_value 1 and false as 0, by way of the long constructor.
    /// </summary>
    public EventParameter(string? key, bool value)
        : this(key, value ? 1 : 0)
    {
    }

    public static bool operator ==(EventParameter left, EventParameter right) => left.Equals(right);

    public static bool operator !=(EventParameter left, EventParameter right) => !left.Equals(right);

    public readonly void WriteTo(JsonWriter writer)
    {
        writer.WriteKeyValue("key", key);
        if (string_value is not null)
            writer.WriteKeyValue("string_value", string_value);
        if (int_value is { } whole)
            writer.WriteKeyValue("int_value", whole);
        if (float_value is { } fraction)
            writer.WriteKeyValue("float_value", fraction);
    }

    public readonly bool Equals(EventParameter other) => key == other.key;

    public override readonly bool Equals(object? obj) => obj is EventParameter other && Equals(other);

    /// <summary>
    /// Built from the key alone to agree with Equals; a null key gives 0.
    /// </summary>
    public override readonly int GetHashCode() => key?.GetHashCode(StringComparison.Ordinal) ?? 0;
}
