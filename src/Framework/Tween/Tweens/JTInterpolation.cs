namespace Tallbrook.Framework.Tween;

public enum JTInterpolation
{
    /// <summary>Each component on its own.</summary>
    Lerp = 0,

    /// <summary>For rotations: the four components of a quaternion, along the shorter arc.</summary>
    Slerp = 1,
}
