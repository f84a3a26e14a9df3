namespace Tallbrook.ContentBuilder.Art;

internal sealed record RenderedDrawing(Drawing Drawing, Picture Picture)
{
    public static RenderedDrawing Of(Drawing drawing)
    {
        Picture picture = DrawingRenderer.Render(drawing);
        EdgeColors.Spread(picture);
        return new RenderedDrawing(drawing, picture);
    }
}
