/*
 * Carries quaternions as Vector4 and asks for Slerp, since blending their components one by one
 * wouldn't turn at an even rate.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

public abstract class RotationAnimation : AnimationBase<Transform, Quaternion>
{
    protected override JTInterpolation GetInterpolationMethod() => JTInterpolation.Slerp;

    protected override Vector4 ToFloat4(Quaternion value) => value.ToFloat4();

    protected override Quaternion FromFloat4(Vector4 value) => value.ToQuaternion();
}
