namespace Tallbrook.ContentBuilder.Fonts;

/// <param name="Field">Null for a character without picture, such as a space.</param>
internal sealed record BakedGlyph(int CodePoint, GlyphOutline Outline, float Advance, DistanceField? Field);
