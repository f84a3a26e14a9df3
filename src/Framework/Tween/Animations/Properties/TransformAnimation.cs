/*
 * Carries a Vector3 in X, Y and Z of a Vector4, leaving W at 0.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

public abstract class TransformAnimation : AnimationBase<Transform, Vector3>
{
    protected override Vector4 ToFloat4(Vector3 value) => new(value, 0f);

    protected override Vector3 FromFloat4(Vector4 value) => value.AsVector3();
}
