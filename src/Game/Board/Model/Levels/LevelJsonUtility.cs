using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.Board.Model.Levels;

/// <summary>How levels, bundles and manifests are written: values that equal their defaults are left out.</summary>
public static class LevelJsonUtility
{
    public static readonly JsonSerializerOptions JsonSettings = new()
    {
        WriteIndented = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
        Converters = { new FiniteFloatConverter() },
    };

    public static T Parse<T>(string json) =>
        JsonSerializer.Deserialize<T>(json, JsonSettings) ?? throw new JsonException($"The text holds no {typeof(T).Name}.");

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, JsonSettings);
}
