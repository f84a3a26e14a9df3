/*
 * Takes the preferred size up to MaxWidth as its width and Height as its height, on either layout
 * pass whose fit isn't unconstrained.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>Grows with its content up to a width, and has the <see cref="LayoutCenterer"/> above follow.</summary>
public sealed class MaxWidthLayoutElement : SizeFitter
{
    public float MaxWidth { get; set; } = 237.86f;

    public float Height { get; set; } = 128f;

    public override void SetLayoutHorizontal() => Fit(LayoutAxis.Horizontal, HorizontalFit);

    public override void SetLayoutVertical() => Fit(LayoutAxis.Vertical, VerticalFit);

    private void Fit(LayoutAxis axis, SizeFit fit)
    {
        if (fit == SizeFit.Unconstrained)
            return;
        RectTransform rect = SceneObject.RectTransform;
        rect.SetSize(new Vector2(Math.Min(rect.GetPreferredSize(axis), MaxWidth), Height));
        // Comes after the new size is set, because the centerer places each rect by the other's
        // width.
        SceneObject.GetComponentInParent<LayoutCenterer>()?.FixPositions();
    }
}
