using System.Globalization;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Something that holds or doesn't, by the values of a <see cref="Context"/>. It fails where it can't tell.</summary>
public abstract class Condition : DataAsset
{
    /// <summary>Callers that may have no condition use <see cref="ConditionExtensions.Evaluate"/>.</summary>
    public abstract bool EvaluateInternal(Context context);

    /// <summary>What is compared with what, with a line break at the end.</summary>
    public abstract string Describe(Context context);

    /// <exception cref="FormatException">The value is no number.</exception>
    protected static float GetNumber(Context context, string key)
    {
        string value = context.GetValue(key);
        return float.TryParse(value, NumberStyles.Any, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw new FormatException($"Value {value} is not a number. Key: {key}");
    }
}
