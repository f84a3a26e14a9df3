/*
 * Keeps level files writable when a float is NaN or infinite, which WriteNumberValue would refuse
 * with an exception.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.Board.Model.Levels;

/// <summary>Writes 0 for what JSON has no number for.</summary>
internal sealed class FiniteFloatConverter : JsonConverter<float>
{
    public override float Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.GetSingle();

    /// <summary>
    /// NaN differs from the default 0, so it isn't left out but written as 0.
    /// </summary>
    public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) =>
        writer.WriteNumberValue(float.IsFinite(value) ? value : 0f);
}
