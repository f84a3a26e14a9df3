/*
 * Animates the rotation in the world, with Slerp and conversions from RotationAnimation.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class WorldRotationAnimation : RotationAnimation
{
    protected override Quaternion GetCurrent() => Target.Rotation;

    protected override void SetValue(Quaternion value) => Target.Rotation = value;
}
