/*
 * Tells ConditionNumberRange whether lying inside or outside is wanted.
 */
namespace Tallbrook.Board.Difficulty;

public enum RangeComparison
{
    In,
    NotIn,
}
