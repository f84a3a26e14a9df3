using System.Diagnostics.CodeAnalysis;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Levels;

/// <summary>Named texts of a level, read as the values that they stand for.</summary>
public sealed class LevelPropertyCollection
{
    public List<StringKeyValuePair>? Data { get; set; } = new(32);

    /// <summary>The first pair with the key decides, whatever its case.</summary>
    public bool TryGetValue<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        if (Data?.FindIndex(pair => key.Equals(pair.Key, StringComparison.OrdinalIgnoreCase)) is not (>= 0 and int index))
            return false;
        if (TypeConverter.TryConvert(Data[index].Value, out value))
            return true;
        Log.Exception(new FormatException($"Failed to convert |{Data[index].Value}| to {typeof(T)}"));
        return false;
    }

    public T GetValue<T>(string key, T defaultValue) => TryGetValue<T>(key, out T? value) ? value : defaultValue;
}
