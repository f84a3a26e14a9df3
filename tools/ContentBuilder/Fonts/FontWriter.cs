/*
 * Writes the atlas as untagged binary values: page size, fonts with their metrics, glyphs and
 * kerning pairs, and last the pixels. Each list follows its count, so a reader must take the
 * fields in exactly this order and with these types. Glyphs find their texels by shares of the
 * page, taken from the places that the packer chose.
 */
using System.Numerics;
using System.Text;
using SkiaSharp;
using Tallbrook.ContentBuilder.Art;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>Writes what the game's font loader reads.</summary>
internal static class FontWriter
{
    public static void Write(Stream stream, FontSettings settings, IReadOnlyList<BakedFont> fonts, PackedPage<Picture> page)
    {
        Dictionary<Picture, (int X, int Y)> places = page.Places.ToDictionary(p => p.Item, p => (p.X, p.Y));
        using BinaryWriter writer = new(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(page.Width);
        writer.Write(page.Height);
        writer.Write(fonts.Count);
        foreach (BakedFont font in fonts)
        {
            writer.Write(font.Name);
            WriteMetrics(writer, settings, font.Metrics);
            writer.Write(font.Glyphs.Count);
            foreach (BakedGlyph glyph in font.Glyphs)
            {
                writer.Write(glyph.CodePoint);
                writer.Write(glyph.Advance);
                Write(writer, new Vector4(glyph.Corner, glyph.Size.X, glyph.Size.Y));
                // A glyph without texels, such as a space, gets four zeros, so that each glyph
                // record has the same length.
                Write(writer, glyph.Texels is { } texels ? ShareOf(page, texels, places[texels]) : Vector4.Zero);
                writer.Write(glyph.Outline is null);
            }

            // Kerning takes its usual white from "n" and "o", so a font that lacks either of them
            // throws here.
            IReadOnlyList<(int Left, int Right, float Amount)> pairs = Kerning.Measure(font);
            writer.Write(pairs.Count);
            foreach ((int left, int right, float amount) in pairs)
            {
                writer.Write(left);
                writer.Write(right);
                writer.Write(amount);
            }
        }

        // AtlasWriter goes on in the same stream, so nothing may be held back in the writer when
        // the pixels follow.
        writer.Flush();
        Picture texture = new(page.Width, page.Height);
        foreach ((Picture texels, int x, int y) in page.Places)
            texture.Paste(texels, x, y, Packer.Margin);
        AtlasWriter.WritePixels(stream, texture, isColored: false);
    }

    private static void WriteMetrics(BinaryWriter writer, FontSettings settings, SKFontMetrics metrics)
    {
        // Skia's y points down, which makes Ascent negative; the changed signs give heights above
        // the baseline. In shares of the font size, an ascent of -0.9, a descent of 0.2 and a
        // leading of 0.1 are written as 0.9, -0.2 and a line height of 1.2.
        writer.Write(-metrics.Ascent / Typeface.PathSize);
        writer.Write(-metrics.Descent / Typeface.PathSize);
        writer.Write((metrics.Descent - metrics.Ascent + metrics.Leading) / Typeface.PathSize);
        writer.Write(metrics.CapHeight / Typeface.PathSize);
        // DistanceField spreads distances from -Reach to Reach over a whole byte, so this is the
        // span between 0 and 255.
        writer.Write(2f * settings.Reach);
        writer.Write(settings.TexelsPerSize);
    }

    /// <summary>The place in the texture from its bottom left, as a share of its size.</summary>
    private static Vector4 ShareOf(PackedPage<Picture> page, Picture texels, (int X, int Y) place) =>
        new Vector4(place.X, page.Height - place.Y - texels.Height, texels.Width, texels.Height)
        / new Vector4(page.Width, page.Height, page.Width, page.Height);

    private static void Write(BinaryWriter writer, Vector4 value)
    {
        for (int i = 0; i < 4; i++)
            writer.Write(value[i]);
    }
}
