/*
 * Animates the alpha of a canvas group through the conversions of FloatAnimation.
 */
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Tween;

public sealed class CanvasGroupAlphaAnimation : FloatAnimation<CanvasGroup>
{
    protected override float GetCurrent() => Target.Alpha;

    protected override void SetValue(float value) => Target.Alpha = value;
}
