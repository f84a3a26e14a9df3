namespace Tallbrook.Engine.Animation;

/// <summary>A fixed number, or the value of a parameter.</summary>
/// <param name="Parameter">Index among the controller's parameters, or -1 for the fixed number.</param>
internal readonly record struct AnimatorFactor(float Number, int Parameter = -1);
