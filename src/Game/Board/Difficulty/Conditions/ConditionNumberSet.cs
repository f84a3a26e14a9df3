/*
 * Looks for a context value in a list of numbers, where a difference below 0.001 counts as a
 * match.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Whether a value is one of several numbers.</summary>
public sealed class ConditionNumberSet : Condition
{
    [Designer]
    public string Key { get; set; } = "";

    [Designer]
    public SetComparison Comparison { get; set; }

    [Designer]
    public float[] Values { get; set; } = [];

    public override bool EvaluateInternal(Context context)
    {
        // Parsed before the list is looked at, so a bad value throws even if Values is empty. With
        // an empty list In fails and NotIn holds.
        float value = GetNumber(context, Key);
        return Values.Any(candidate => candidate.IsNear(value)) == (Comparison == SetComparison.In);
    }

    public override string Describe(Context context) => $"{Key}={context.GetValue(Key)} {Comparison} [{string.Join(", ", Values)}]\n";
}
