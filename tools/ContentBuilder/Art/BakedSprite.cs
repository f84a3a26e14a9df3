using System.Numerics;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>A drawing's place in its texture. Rectangles are x, y, width and height from the bottom left, in pixels.</summary>
/// <param name="PixelRect">Of the whole drawing. Where it isn't visible, the texture may hold something else.</param>
/// <param name="VisibleRect">The part of the drawing that isn't transparent, measured from the drawing's corner.</param>
internal sealed record BakedSprite(
    string Name,
    Vector4 PixelRect,
    Vector4 VisibleRect,
    float PixelsPerUnit,
    Vector2 Pivot,
    Vector4 Border);
