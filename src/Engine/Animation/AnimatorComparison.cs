/*
 * Chooses the test in AnimatorCondition.Holds, with the parameter's value on the left.
 */
namespace Tallbrook.Engine.Animation;

internal enum AnimatorComparison
{
    Equal,
    NotEqual,
    Less,
    LessOrEqual,
    Greater,
    GreaterOrEqual,
}
