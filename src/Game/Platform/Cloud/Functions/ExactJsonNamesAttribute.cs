/*
 * Makes classes that carry this attribute read and write JSON with options of their own instead of
 * the caller's. The Converters factory has to be among the caller's converters; it recognizes a
 * marked class and creates a Converter for it, which passes the work on to s_exact.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.Platform;

/// <summary>Letter case counts in the names of this record's members, although it doesn't in other answers.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ExactJsonNamesAttribute : Attribute
{
    /// <summary>
    /// Names are case-sensitive by default in System.Text.Json, and numbers may still stand in
    /// quotes. The factory must not be added here, or Converter would call itself without end.
    /// </summary>
    private static readonly JsonSerializerOptions s_exact = new() { NumberHandling = JsonNumberHandling.AllowReadingFromString };

    internal sealed class Converters : JsonConverterFactory
    {
        /// <summary>
        /// The mark isn't inherited, so a derived class needs its own.
        /// </summary>
        public override bool CanConvert(Type typeToConvert) => typeToConvert.IsDefined(typeof(ExactJsonNamesAttribute), inherit: false);

        /// <summary>
        /// The type is known only at run time, so the generic converter is built by reflection.
        /// </summary>
        public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(Converter<>).MakeGenericType(typeToConvert))!;
    }

    private sealed class Converter<T> : JsonConverter<T>
    {
        /// <summary>
        /// The caller's options are left aside for the whole value, nested members included.
        /// </summary>
        public override T? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<T>(ref reader, s_exact);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => JsonSerializer.Serialize(writer, value, s_exact);
    }
}
