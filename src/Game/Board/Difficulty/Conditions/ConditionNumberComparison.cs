/*
 * Tests one context value against a fixed number. GetNumber throws if the value isn't numeric, and
 * NumberComparison.Evaluate applies the tolerance; Describe prints the text unparsed.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Compares a value with a number.</summary>
public sealed class ConditionNumberComparison : Condition
{
    [Designer]
    public string Key { get; set; } = "";

    [Designer]
    public NumberComparison Comparison { get; set; }

    [Designer]
    public float Value { get; set; }

    public override bool EvaluateInternal(Context context) => Comparison.Evaluate(GetNumber(context, Key), Value);

    public override string Describe(Context context) => $"{Key}={context.GetValue(Key)} {Comparison} {Value}\n";
}
