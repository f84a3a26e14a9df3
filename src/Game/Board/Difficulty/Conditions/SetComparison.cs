/*
 * Tells ConditionNumberSet whether a match is wanted or ruled out.
 */
namespace Tallbrook.Board.Difficulty;

public enum SetComparison
{
    In,
    NotIn,
}
