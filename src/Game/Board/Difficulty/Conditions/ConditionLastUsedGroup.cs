/*
 * Compares the group name stored in the context with the name of a configured group, by exact,
 * case-sensitive text.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Difficulty;

/// <summary>Asks for the difficulty of the last level that was begun.</summary>
public sealed class ConditionLastUsedGroup : Condition
{
    [Designer]
    public EqualityComparison Comparison { get; set; }

    [Designer]
    public DifficultyConfigGroup Config { get; set; } = null!;

    /// <summary>
    /// The outer == flips the result for NotEqual: with equal names it is true == false, so the
    /// condition fails.
    /// </summary>
    public override bool EvaluateInternal(Context context) =>
        (context.GetValue(FSM.LastUsedGroupField) == Config.Name) == (Comparison == EqualityComparison.Equal);

    public override string Describe(Context context) =>
        $"LastUsedCfgGroup={context.GetValue(FSM.LastUsedGroupField)} {Comparison} {Config.Name}\n";
}
