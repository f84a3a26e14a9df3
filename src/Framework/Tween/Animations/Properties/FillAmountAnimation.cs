/*
 * Animates how far an image is filled, through the conversions of FloatAnimation.
 */
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Tween;

public sealed class FillAmountAnimation : FloatAnimation<UiImage>
{
    protected override float GetCurrent() => Target.FillAmount;

    protected override void SetValue(float value) => Target.FillAmount = value;
}
