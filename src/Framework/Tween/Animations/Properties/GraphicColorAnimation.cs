/*
 * Animates all four channels of a graphic's color, alpha included, so a GraphicAlphaAnimation on
 * the same graphic would write to the same value.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Tween;

public sealed class GraphicColorAnimation : AnimationBase<UiGraphic, Color>
{
    protected override Vector4 ToFloat4(Color value) => value;

    protected override Color FromFloat4(Vector4 value) => value.ToColor();

    protected override Color GetCurrent() => Target.Color;

    protected override void SetValue(Color value) => Target.Color = value;
}
