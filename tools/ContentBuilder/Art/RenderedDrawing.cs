using System.Numerics;
using Tallbrook.ContentBuilder.Sdf;

namespace Tallbrook.ContentBuilder.Art;

/// <param name="Picture">What is baked of it.</param>
/// <param name="Visible">See <see cref="BakedSprite"/>.</param>
/// <param name="Left">Where the picture begins in the drawing.</param>
/// <param name="Bottom">Where the picture begins in the drawing.</param>
internal sealed record RenderedDrawing(Drawing Drawing, Picture Picture, Vector4 Visible, int Left = 0, int Bottom = 0)
{
    public static RenderedDrawing Of(Drawing drawing)
    {
        Picture picture = DrawingRenderer.Render(drawing);
        if (drawing.FieldReach > 0f)
            picture = ShapeField.Of(picture, drawing.FieldReach);
        else
            EdgeColors.Spread(picture);
        Vector4 visible = picture.MeasureVisible();
        float area = visible.Z * visible.W;
        // Clear edges take memory too. Narrow ones stay, so that bands that are laid along a line keep their place.
        return drawing.Border == Vector4.Zero && area > 0f && area < 0.9f * picture.Width * picture.Height
            ? new RenderedDrawing(drawing, picture.Cut(visible), visible, (int)visible.X, (int)visible.Y)
            : new RenderedDrawing(drawing, picture, visible);
    }
}
