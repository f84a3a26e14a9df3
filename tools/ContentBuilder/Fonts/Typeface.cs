using System.Text;
using SkiaSharp;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>The glyphs of a typeface as they were drawn, without fitting to pixels.</summary>
internal sealed class Typeface : IDisposable
{
    /// <summary>The font size at which paths and metrics are measured.</summary>
    public const float PathSize = 1000f;

    private readonly SKTypeface m_typeface;
    private readonly SKFont m_font;
    private readonly IReadOnlyDictionary<string, DrawnGlyph> m_drawn;

    /// <param name="drawn">What takes the place of characters that the typeface lacks.</param>
    public Typeface(string file, IReadOnlyDictionary<string, DrawnGlyph> drawn)
    {
        m_typeface = SKTypeface.FromFile(file);
        m_font = new SKFont(m_typeface, PathSize) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };
        m_drawn = drawn;
    }

    public SKFontMetrics Metrics => m_font.Metrics;

    /// <summary>The outline and the advance of a character, or null if there is none.</summary>
    public (GlyphOutline Outline, float Advance)? Find(int codePoint)
    {
        if (m_font.GetGlyph(codePoint) is not 0 and ushort glyph)
        {
            using SKPath path = m_font.GetGlyphPath(glyph) ?? new SKPath();
            return (new GlyphOutline(path, 1f / PathSize), m_font.GetGlyphWidths([glyph])[0] / PathSize);
        }

        if (!m_drawn.TryGetValue(new Rune(codePoint).ToString(), out DrawnGlyph? drawn))
            return null;
        using SKPath drawnPath = SKPath.ParseSvgPathData(drawn.Path);
        return (new GlyphOutline(drawnPath, 1f / PathSize), drawn.Advance);
    }

    public void Dispose()
    {
        m_font.Dispose();
        m_typeface.Dispose();
    }
}
