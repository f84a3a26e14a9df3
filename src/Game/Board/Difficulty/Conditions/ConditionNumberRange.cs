/*
 * Parses a context value and checks it against two bounds, without the tolerance that the other
 * number conditions use.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Whether a value lies in a range, the ends included.</summary>
public sealed class ConditionNumberRange : Condition
{
    [Designer]
    public string Key { get; set; } = "";

    [Designer]
    public RangeComparison Comparison { get; set; }

    [Designer]
    public float MinValue { get; set; }

    [Designer]
    public float MaxValue { get; set; }

    /// <summary>
    /// For 5 in [5, 10] the inner test is true, so In holds and NotIn fails. If MinValue is above
    /// MaxValue, In can't hold.
    /// </summary>
    public override bool EvaluateInternal(Context context) =>
        GetNumber(context, Key) is var value && (value >= MinValue && value <= MaxValue) == (Comparison == RangeComparison.In);

    public override string Describe(Context context) => $"{Key}={context.GetValue(Key)} {Comparison} [{MinValue}, {MaxValue}]\n";
}
