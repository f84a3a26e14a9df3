using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Text;

/// <summary>
/// A typeface as distance fields. In the texture 0.5 is the outline and more is inside: the median of red, green and
/// blue keeps sharp corners for the face, alpha is the plain distance with round corners for outlines, glows and
/// shadows.
/// </summary>
public sealed class Font : EngineObject
{
    private readonly IReadOnlyDictionary<int, Glyph> m_glyphs;
    private readonly IReadOnlyDictionary<(int Left, int Right), float> m_kernings;

    /// <param name="glyphs">By code point.</param>
    /// <param name="kernings">What the pairs of code points add to the advance of their left one.</param>
    public Font(
        string name,
        Texture texture,
        in FontMetrics metrics,
        IReadOnlyDictionary<int, Glyph> glyphs,
        IReadOnlyDictionary<(int Left, int Right), float> kernings)
    {
        Name = name;
        Texture = texture;
        Metrics = metrics;
        m_glyphs = glyphs;
        m_kernings = kernings;
    }

    /// <summary>Fonts may share one texture, so that their texts go out together.</summary>
    public Texture Texture { get; }

    public FontMetrics Metrics { get; }

    public bool TryGetGlyph(int codePoint, out Glyph glyph) => m_glyphs.TryGetValue(codePoint, out glyph);

    public float GetKerning(int left, int right) => m_kernings.GetValueOrDefault((left, right));
}
