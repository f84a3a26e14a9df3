using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Text;

/// <summary>One character of a font. Lengths are shares of the font size; the origin lies on the baseline.</summary>
/// <param name="Advance">From this origin to the next one, before kerning.</param>
/// <param name="Plane">Where the picture goes, its soft margin included; empty for a space.</param>
/// <param name="Uv">The picture in the font's texture.</param>
/// <param name="IsPicture">The texture holds colours there and not distances.</param>
public readonly record struct Glyph(float Advance, Rect Plane, Rect Uv, bool IsPicture = false);
