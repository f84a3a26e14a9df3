namespace Tallbrook.Engine.Animation;

/// <summary>A value by which code steers an <see cref="AnimatorController"/>.</summary>
/// <param name="Start">The value until code sets one; true is 1.</param>
public sealed record AnimatorParameter(string Name, AnimatorParameterType Type, double Start = 0)
{
    public int Hash { get; } = AnimatorHash.Of(Name);
}
