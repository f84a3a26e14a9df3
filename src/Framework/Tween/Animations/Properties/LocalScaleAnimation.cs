/*
 * Animates the local scale, with the conversions inherited from TransformAnimation.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class LocalScaleAnimation : TransformAnimation
{
    protected override Vector3 GetCurrent() => Target.LocalScale;

    protected override void SetValue(Vector3 value) => Target.LocalScale = value;
}
