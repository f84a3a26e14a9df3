/*
 * Carries one baked font from FontBaker to Kerning and FontWriter.
 */
using SkiaSharp;

namespace Tallbrook.ContentBuilder.Fonts;

internal sealed record BakedFont(string Name, SKFontMetrics Metrics, IReadOnlyList<BakedGlyph> Glyphs);
