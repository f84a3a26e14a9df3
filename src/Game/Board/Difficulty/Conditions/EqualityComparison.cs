/*
 * Tells ConditionLastUsedGroup whether the names must match or differ.
 */
namespace Tallbrook.Board.Difficulty;

public enum EqualityComparison
{
    Equal,
    NotEqual,
}
