using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

/// <summary>Gives an animator the same parameters each time the object is shown.</summary>
public sealed class AnimatorParameterSetter : Component
{
    public Animator Animator { get; set; } = null!;

    public AnimatorParameterValue[] Parameters { get; set; } = [];

    /// <summary>Sets all parameters in their order.</summary>
    public void Apply()
    {
        foreach (AnimatorParameterValue parameter in Parameters)
        {
            int hash = AnimatorHash.Of(parameter.Name);
            switch (parameter.Type)
            {
                case AnimatorParameterType.Int:
                    Animator.SetInt(hash, parameter.IntValue);
                    break;
                case AnimatorParameterType.Float:
                    Animator.SetFloat(hash, parameter.FloatValue);
                    break;
                case AnimatorParameterType.Bool:
                    Animator.SetBool(hash, parameter.BoolValue);
                    break;
                case AnimatorParameterType.Trigger:
                    Animator.SetTrigger(hash);
                    break;
                default:
                    throw new ArgumentOutOfRangeException(null, $"Unknown parameter type: {(int)parameter.Type}");
            }
        }
    }

    protected override void OnEnabled() => Apply();
}
