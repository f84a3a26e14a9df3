using System.Numerics;
using Tallbrook.ContentBuilder.Art;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>A character as it goes into the texture. Lengths are shares of the font size.</summary>
/// <param name="Outline">Null for a coloured picture.</param>
/// <param name="Corner">The lower left corner of the texels, from the origin of the glyph.</param>
/// <param name="Size">The area that the texels cover.</param>
/// <param name="Texels">Distances or a picture; null for a space.</param>
internal sealed record BakedGlyph(
    int CodePoint,
    float Advance,
    GlyphOutline? Outline,
    Vector2 Corner,
    Vector2 Size,
    Picture? Texels);
