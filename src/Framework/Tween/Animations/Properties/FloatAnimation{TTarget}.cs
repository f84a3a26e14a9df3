/*
 * Carries a single float in W of a Vector4; both conversions must use the same component.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

public abstract class FloatAnimation<TTarget> : AnimationBase<TTarget, float>
    where TTarget : Component
{
    protected override Vector4 ToFloat4(float value) => new(0f, 0f, 0f, value);

    protected override float FromFloat4(Vector4 value) => value.W;
}
