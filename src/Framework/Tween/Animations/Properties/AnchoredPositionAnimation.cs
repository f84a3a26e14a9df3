/*
 * Animates a rect transform's anchored position, with the Vector4 conversions inherited from
 * RectAnimation.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class AnchoredPositionAnimation : RectAnimation
{
    protected override Vector2 GetCurrent() => Target.AnchoredPosition;

    protected override void SetValue(Vector2 value) => Target.AnchoredPosition = value;
}
