/*
 * Animates a rect transform's size delta, with conversions inherited from RectAnimation.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class SizeDeltaAnimation : RectAnimation
{
    protected override Vector2 GetCurrent() => Target.SizeDelta;

    protected override void SetValue(Vector2 value) => Target.SizeDelta = value;
}
