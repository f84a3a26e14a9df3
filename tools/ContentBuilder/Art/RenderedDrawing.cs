using Tallbrook.ContentBuilder.Sdf;

namespace Tallbrook.ContentBuilder.Art;

internal sealed record RenderedDrawing(Drawing Drawing, Picture Picture)
{
    public static RenderedDrawing Of(Drawing drawing)
    {
        Picture picture = DrawingRenderer.Render(drawing);
        if (drawing.FieldReach > 0f)
            return new RenderedDrawing(drawing, ShapeField.Of(picture, drawing.FieldReach));
        EdgeColors.Spread(picture);
        return new RenderedDrawing(drawing, picture);
    }
}
