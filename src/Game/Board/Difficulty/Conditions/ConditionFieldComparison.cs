/*
 * Reads two fields of the context as numbers and leaves the comparison, with its tolerance, to
 * NumberComparisonExtensions. Describe shows the raw texts instead, so it doesn't need them to be
 * numbers.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

/// <summary>Compares two values with each other.</summary>
public sealed class ConditionFieldComparison : Condition
{
    [Designer]
    public string Field1 { get; set; } = "";

    [Designer]
    public NumberComparison Comparison { get; set; }

    [Designer]
    public string Field2 { get; set; } = "";

    public override bool EvaluateInternal(Context context) => Comparison.Evaluate(GetField(context, Field1), GetField(context, Field2));

    public override string Describe(Context context) =>
        $"{Field1}={context.GetValue(Field1)} {Comparison} {Field2}={context.GetValue(Field2)}\n";

    /// <summary>
    /// Converts with TypeConverter rather than GetNumber, so a text that is no number ends in the
    /// exception from FSMLog.Failure and not in a FormatException.
    /// </summary>
    private static float GetField(Context context, string field)
    {
        string value = context.GetValue(field);
        return TypeConverter.TryConvert(value, out float number) ? number : throw FSMLog.Failure($"Field {field} is not a number: {value}");
    }
}
