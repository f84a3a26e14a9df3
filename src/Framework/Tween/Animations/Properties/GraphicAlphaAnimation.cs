/*
 * Animates only a graphic's alpha; each write starts from the present color, keeping its other
 * channels.
 */
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Tween;

public sealed class GraphicAlphaAnimation : FloatAnimation<UiGraphic>
{
    protected override float GetCurrent() => Target.Color.A;

    protected override void SetValue(float value) => Target.Color = Target.Color.WithAlpha(value);
}
