/*
 * Gives callers an entry point that works on a null reference, unlike EvaluateInternal.
 */
namespace Tallbrook.Board.Difficulty;

public static class ConditionExtensions
{
    /// <summary>No condition holds always.</summary>
    public static bool Evaluate(this Condition? condition, Context context) => condition is null || condition.EvaluateInternal(context);
}
