/*
 * Joins conditions, nested groups included, by asking them in list order until one fails. An empty
 * list holds, and so does a null entry, which Describe leaves out.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Holds when all of its conditions do.</summary>
public sealed class ConditionAndGroup : Condition
{
    [Designer]
    public List<Condition?> AndConditions { get; set; } = [];

    public override bool EvaluateInternal(Context context) => AndConditions.TrueForAll(condition => condition.Evaluate(context));

    public override string Describe(Context context) =>
        $"AND (\n{string.Concat(AndConditions.Select(condition => condition?.Describe(context)))}~AND)\n";
}
