using System.Numerics;
using System.Text.Json;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Levels;

public static class OverridableFieldUtility
{
    private static readonly JsonSerializerOptions s_vectorSettings = new() { IncludeFields = true, PropertyNameCaseInsensitive = true };

    /// <summary>The value that the text stands for; null for an empty one, which is logged.</summary>
    /// <exception cref="ArgumentException">The game has no such enumeration, or that has no such value.</exception>
    public static object? ConvertFromString(OverridableType type, string? value, string? userData)
    {
        if (string.IsNullOrEmpty(value))
        {
            Log.Exception(new ArgumentNullException(nameof(value), "Value is null"));
            return null;
        }

        return type switch
        {
            OverridableType.Int => TypeConverter.Convert<string, int>(value),
            OverridableType.Float => TypeConverter.Convert<string, float>(value),
            OverridableType.Bool => TypeConverter.Convert<string, bool>(value),
            OverridableType.Vector2 => JsonSerializer.Deserialize<Vector2>(value, s_vectorSettings),
            OverridableType.Vector3 => JsonSerializer.Deserialize<Vector3>(value, s_vectorSettings),
            OverridableType.Enum => Enum.Parse(FindEnum(userData), value),
            _ => value,
        };
    }

    /// <summary>Levels come from outside, so a name is only compared and never makes the runtime load anything.</summary>
    private static Type FindEnum(string? name) =>
        typeof(LevelV2).Assembly.GetTypes().Concat(typeof(Log).Assembly.GetTypes()).FirstOrDefault(type => type.IsEnum && type.FullName == name)
        ?? throw new ArgumentException($"There is no enumeration {name}.", nameof(name));
}
