/*
 * Animates the rotation within the parent, using RotationAnimation's Slerp and quaternion
 * conversions.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class LocalRotationAnimation : RotationAnimation
{
    protected override Quaternion GetCurrent() => Target.LocalRotation;

    protected override void SetValue(Quaternion value) => Target.LocalRotation = value;
}
