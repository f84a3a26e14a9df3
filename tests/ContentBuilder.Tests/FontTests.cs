/*
 * Bakes fonts from a small fonts.json and checks measures, kerning, pictures and faults, and
 * compares a distance field with its outline texel by texel. AddFonts writes the settings, into
 * which a test puts its own characters and typeface. One test skips the bake and builds a
 * DistanceField directly from Arrow, the path that AddFonts also uses for a drawn glyph.
 */
using System.Numerics;
using SkiaSharp;
using Tallbrook.ContentBuilder.Fonts;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;

namespace Tallbrook.ContentBuilder.Tests;

public sealed class FontTests : IDisposable
{
    /// <summary>
    /// In thousandths of the font size, with y pointing down, so the negative values lie above the
    /// baseline.
    /// </summary>
    private const string Arrow = "M 60 -357 L 380 -677 L 484 -573 L 342 -431 L 800 -431 L 800 -283 L 342 -283 L 484 -141 L 380 -37 Z";

    private readonly ContentFolder m_content = new();

    public void Dispose() => m_content.Dispose();

    [Fact]
    public void A_font_has_its_glyphs_measures_and_pairs()
    {
        // "x" is left out on purpose: below, the font must not know it.
        AddFonts("To 17n←");
        m_content.Bake();
        AssetStore store = new(m_content.Output);
        store.Register<Font>(new FontLoader(store));
        Font font = store.Get<Font>("display");

        Assert.Equal(0.714f, font.Metrics.CapHeight, 0.001f);
        Assert.Equal(1.362f, font.Metrics.LineHeight, 0.001f);
        Assert.True(font.TryGetGlyph('T', out Glyph glyph));
        Assert.Equal(0.591f, glyph.Advance, 0.001f);
        // The glyph's rectangle reaches past the letter by the "reach" of 0.1, to make room for
        // the distances outside the outline.
        Assert.InRange(glyph.Plane.Max.Y, 0.714f + 0.1f, 0.714f + 0.15f);
        // With 32 texels to the font size, the glyph's place in the texture must have just the
        // size of its plane.
        Assert.Equal(glyph.Plane.Size * 32f, glyph.Uv.Size * new Vector2(font.Texture.Width, font.Texture.Height));
        Assert.True(font.TryGetGlyph(' ', out Glyph space) && space.Plane.Width == 0f && space.Advance > 0.2f);
        Assert.False(font.TryGetGlyph('x', out _));
        Assert.InRange(font.GetKerning('T', 'o'), -0.12f, -0.02f);
        Assert.Equal(0f, font.GetKerning('1', '7'));
        Assert.True(font.TryGetGlyph(0x1f30d, out Glyph globe) && globe.IsPicture);
        // The picture is 60 x 40 at 40 pixels to the unit, so 1.5 x 1. Its pivot, a quarter up,
        // puts the bottom at -0.25, and the advance is the full width.
        Assert.Equal((1.5f, new Rect(0f, -0.25f, 1.5f, 1f)), (globe.Advance, globe.Plane));
        // Both fonts of the file share one texture.
        Assert.Same(font.Texture, store.Get<Font>("text").Texture);
    }

    [Fact]
    public void Sharp_and_plain_distances_agree_with_the_outline()
    {
        using SKPath path = SKPath.ParseSvgPathData(Arrow);
        DistanceField field = new(new GlyphOutline(path, 0.001f), texelsPerSize: 56f, reach: 0.18f);

        for (int y = 0; y < field.Height; y++)
        {
            for (int x = 0; x < field.Width; x++)
            {
                // From the texel's centre to the units of the path: over 56 gives font sizes,
                // times 1000 gives the path's thousandths.
                Vector2 point = (field.Corner + (new Vector2(x + 0.5f, y + 0.5f) / 56f)) * 1000f;
                bool isInside = path.Contains(point.X, -point.Y);
                // The picture's rows start at the top while y counts from the bottom, hence the
                // turned row. The path is turned too, by -point.Y above.
                ReadOnlySpan<byte> texel = field.Picture.Pixels.AsSpan(field.Picture.IndexOf(x, field.Height - 1 - y), 4);
                if (texel[3] is > 124 and < 131)
                    continue; // On the outline itself rounding decides.
                // The middle one of the three colour channels, which hold the sharp distance; the
                // fourth holds the plain one. For 200, 40 and 130 it is max(40, min(200, 130)) =
                // 130, so inside.
                int median = Math.Max(Math.Min(texel[0], texel[1]), Math.Min(Math.Max(texel[0], texel[1]), texel[2]));
                Assert.Equal(isInside, texel[3] > 127);
                Assert.Equal(isInside, median > 127);
            }
        }
    }

    [Theory]
    [InlineData("To✂", "ExtraBold", 1, "No typeface and no drawn glyph has the character ✂ (2702).")]
    [InlineData("To", "Fancy", 1, "There is no typeface \"OpenSans-Fancy\".")]
    [InlineData("To\", \"size\": \"3", "ExtraBold", 5, "The JSON property 'size' could not be mapped")]
    public void Bad_settings_fail_with_file_and_line(string characters, string cut, int line, string message)
    {
        AddFonts(characters, cut);
        string fault = Assert.Single(Assert.Throws<AggregateException>(m_content.Bake).InnerExceptions).ToString();

        Assert.StartsWith($"{m_content.PathOf("fonts/fonts.json")}({line},", fault);
        Assert.Contains(message, fault);
    }

    private void AddFonts(string characters, string cut = "ExtraBold")
    {
        // The drawing is empty, as only its size, ppu and pivot matter here.
        m_content.Add("fonts/globe.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="60" height="40" data-ppu="40" data-pivot="0 .25"/>""");
        // The characters go into the JSON unescaped, which the case with "size" depends on.
        m_content.Add("fonts/fonts.json", $$"""
        {
          "texelsPerSize": 32, "reach": 0.1, "ranges": [],
          "drawn": { "←": { "advance": 0.9, "path": "{{Arrow}}" } },
          "pictures": { "🌍": "globe.svg" },
          "characters": "{{characters}}",
          "fonts": { "display": "OpenSans-{{cut}}", "text": "OpenSans-SemiBold" }
        }
        """);
    }
}
