using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Tests.Text;

/// <summary>A font of blocks, half as wide as the font size; only the pair AV stands closer.</summary>
internal static class BlockFont
{
    public static Font Create()
    {
        Texture texture = new("Blocks", 1, 1, new byte[4]);
        Dictionary<int, Glyph> glyphs = [];
        for (int c = '!'; c <= '~'; c++)
            glyphs.Add(c, new Glyph(0.5f, new Rect(0f, 0f, 0.4f, 0.7f), new Rect(0f, 0f, 1f, 1f)));
        glyphs.Add(' ', new Glyph(0.5f, default, default));
        FontMetrics metrics = new(Ascender: 0.8f, Descender: -0.2f, LineHeight: 1f, CapHeight: 0.7f, DistanceRange: 0.1f, TexelsPerSize: 32f);
        return new Font("Blocks", texture, metrics, glyphs, new Dictionary<(int Left, int Right), float> { [('A', 'V')] = -0.1f });
    }
}
