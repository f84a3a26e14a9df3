/*
 * Animates the position within the parent, with conversions inherited from TransformAnimation.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class LocalPositionAnimation : TransformAnimation
{
    protected override Vector3 GetCurrent() => Target.LocalPosition;

    protected override void SetValue(Vector3 value) => Target.LocalPosition = value;
}
