using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

/// <summary>Gives an animator the same parameters each time the object is shown.</summary>
public sealed class AnimatorParameterSetter : Component
{
    public enum AnimatorParameterType
    {
        Integer = 0,
        Float = 1,
        Boolean = 2,
        Trigger = 3,
    }

    public Animator Animator { get; set; } = null!;

    public AnimatorParameter[] Parameters { get; set; } = [];

    /// <summary>Sets all parameters in their order.</summary>
    public void Apply()
    {
        foreach (AnimatorParameter parameter in Parameters)
        {
            int hash = AnimatorHash.Of(parameter.Name);
            switch (parameter.Type)
            {
                case AnimatorParameterType.Integer:
                    Animator.SetInt(hash, parameter.IntValue);
                    break;
                case AnimatorParameterType.Float:
                    Animator.SetFloat(hash, parameter.FloatValue);
                    break;
                case AnimatorParameterType.Boolean:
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

    /// <summary>What a parameter of the animator is to be set to. Only the value of its type counts.</summary>
    public readonly record struct AnimatorParameter(AnimatorParameterType Type, string Name, int IntValue = 0, float FloatValue = 0f, bool BoolValue = false);
}
