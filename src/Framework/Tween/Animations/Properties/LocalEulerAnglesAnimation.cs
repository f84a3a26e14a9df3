/*
 * Animates local rotation as three angles, where LocalRotationAnimation works on a quaternion.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class LocalEulerAnglesAnimation : TransformAnimation
{
    protected override Vector3 GetCurrent() => Target.LocalEulerAngles;

    protected override void SetValue(Vector3 value) => Target.LocalEulerAngles = value;
}
