namespace Tallbrook.ContentBuilder.Art;

internal sealed record RenderedDrawing(Drawing Drawing, Picture Picture);
