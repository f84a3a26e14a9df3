/*
 * Asks its conditions in list order until one holds. An empty list fails, whereas a null entry
 * counts as holding and so decides the group.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Holds when one of its conditions does.</summary>
public sealed class ConditionOrGroup : Condition
{
    [Designer]
    public List<Condition?> OrConditions { get; set; } = [];

    public override bool EvaluateInternal(Context context) => OrConditions.Exists(condition => condition.Evaluate(context));

    public override string Describe(Context context) =>
        $"OR (\n{string.Concat(OrConditions.Select(condition => condition?.Describe(context)))}~OR)\n";
}
