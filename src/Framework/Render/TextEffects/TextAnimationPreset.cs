using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Render;

/// <summary>
/// How the characters of a text move one after the other. What is "over text" goes from 0 on the left of the text to 1 on
/// its right; everything else over the life of a character.
/// </summary>
[Designer]
public sealed class TextAnimationPreset : DataAsset
{
    public float CharDuration { get; set; } = 0.5f;

    /// <summary>Seconds from the start of one character to that of the next.</summary>
    public float DelayPerChar { get; set; } = 0.05f;

    /// <summary>Upwards as the character stands, in units of the text.</summary>
    public Curve PositionYCurve { get; set; } = Curve.Empty;

    /// <summary>In degrees.</summary>
    public Curve RotationCurve { get; set; } = Curve.Empty;

    /// <summary>Let it begin at 0.01: a character of no size at all is drawn in full.</summary>
    public Curve ScaleCurve { get; set; } = Curve.Linear((0f, 0f), (1f, 1f));

    public Gradient ColorGradient { get; set; } = Gradient.White;

    public Gradient ColorOverText { get; set; } = Gradient.White;

    public Curve PositionYOverText { get; set; } = Curve.Empty;

    public Curve RotationOverText { get; set; } = Curve.Empty;

    public Curve ScaleOverText { get; set; } = Curve.Constant(1f);
}
