namespace Tallbrook.ContentBuilder.Fonts;

/// <param name="Advance">As a share of the font size.</param>
/// <param name="Path">SVG path data without arcs, 1000 for a font size, the baseline at 0.</param>
internal sealed record DrawnGlyph(float Advance, string Path);
