/*
 * Carries out a NumberComparison on two floats and supplies the nearness test that
 * ConditionNumberSet shares.
 */
namespace Tallbrook.Board.Difficulty;

internal static class NumberComparisonExtensions
{
    /// <summary>
    /// Exclusive limit: numbers that differ by this much or more are not equal.
    /// </summary>
    private const float Tolerance = 0.001f;

    /// <summary>
    /// Only the cases that include equality use the tolerance. For 5.0005 and 5, Equal, GreaterThan
    /// and LessThanOrEqual all hold at once.
    /// </summary>
    public static bool Evaluate(this NumberComparison comparison, float value1, float value2) => comparison switch
    {
        NumberComparison.Equal => value1.IsNear(value2),
        NumberComparison.NotEqual => !value1.IsNear(value2),
        NumberComparison.GreaterThan => value1 > value2,
        NumberComparison.LessThan => value1 < value2,
        NumberComparison.GreaterThanOrEqual => value1 > value2 || value1.IsNear(value2),
        NumberComparison.LessThanOrEqual => value1 < value2 || value1.IsNear(value2),
        _ => throw new ArgumentOutOfRangeException(nameof(comparison), $"Unknown comparison type: {comparison}"),
    };

    /// <summary>The numbers were texts, so the last digits may be lost.</summary>
    public static bool IsNear(this float value1, float value2) => MathF.Abs(value1 - value2) < Tolerance;
}
