namespace Tallbrook.Engine.Animation;

public enum AnimatorParameterType
{
    Int,
    Float,
    Bool,

    /// <summary>A bool that the transition it starts switches off again.</summary>
    Trigger,
}
