/*
 * Names the orderings that NumberComparisonExtensions.Evaluate applies to two floats.
 */
namespace Tallbrook.Board.Difficulty;

public enum NumberComparison
{
    Equal,
    NotEqual,
    GreaterThan,
    LessThan,
    GreaterThanOrEqual,
    LessThanOrEqual,
}
