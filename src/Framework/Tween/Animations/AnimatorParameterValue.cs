using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Tween;

/// <summary>What a parameter of an animator is to be set to. Only the value of its type counts.</summary>
[Designer]
public struct AnimatorParameterValue
{
    public AnimatorParameterType Type;
    public string Name;
    public int IntValue;
    public float FloatValue;
    public bool BoolValue;
}
