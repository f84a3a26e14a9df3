/*
 * Compares a parameter's value with a fixed number; Animator.Holds answers for triggers itself.
 */
namespace Tallbrook.Engine.Animation;

/// <param name="Parameter">Index among the controller's parameters.</param>
internal readonly record struct AnimatorCondition(int Parameter, AnimatorComparison Comparison, double Value)
{
    /// <summary>
    /// With Less and a Value of 3, 2 holds and 3 does not. The last arm serves GreaterOrEqual.
    /// </summary>
    public bool Holds(double value) => Comparison switch
    {
        AnimatorComparison.Equal => value == Value,
        AnimatorComparison.NotEqual => value != Value,
        AnimatorComparison.Less => value < Value,
        AnimatorComparison.LessOrEqual => value <= Value,
        AnimatorComparison.Greater => value > Value,
        _ => value >= Value,
    };
}
