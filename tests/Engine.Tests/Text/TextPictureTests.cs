/*
 * Draws text with a font made of a single disc and compares pixels of the picture with the
 * expected colours. The disc's distance field is computed in CreateFont, so the radii of face,
 * outline and underlay are known exactly for a given font size. AddText sets up the material and
 * the text, and it has to run after the host is created and before the picture is taken.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Tests.Text;

public sealed class TextPictureTests
{
    /// <summary>Radius of the only glyph, a disc, as a share of the font size.</summary>
    private const float Radius = 0.25f;
    /// <summary>
    /// How far the distance field goes on either side of the disc's edge, as a share of the font
    /// size. Radius + Reach = 0.45 stays below 0.5, so the field fades out before the glyph's
    /// square ends.
    /// </summary>
    private const float Reach = 0.2f;
    private const int TexelsPerSize = 32;

    [Theory]
    [InlineData(40f)]
    [InlineData(200f)]
    public void A_text_has_face_outline_and_underlay_with_edges_of_a_pixel_at_every_size(float fontSize)
    {
        using PictureHost host = new(256, 256);
        AddText("o", fontSize);
        host.TakePicture();

        float face = Radius * fontSize;
        // The width of 0.5 in the material amounts to half the reach. At size 40 the face ends at
        // 10, the outline at 14 and the underlay, shifted down by as much again, at 18.
        float outline = face + (Reach / 2f * fontSize);
        float underlay = outline + (Reach / 2f * fontSize);
        Expect(new Color(1f, 0f, 0f), 0f, face - 1.5f);
        Expect(new Color(0f, 1f, 0f), face + 1.5f, outline - 1.5f);
        Expect(new Color(0f, 0f, 1f), outline + 1.5f, underlay - 1.5f);
        Expect(Color.Black, underlay + 1.5f, underlay + 3f);

        void Expect(Color color, float from, float to)
        {
            for (float distance = from; distance <= to; distance++)
                Assert.Equal(color, host.ColorAt(0f, -distance), (a, b) => Vector4.Distance(a, b) < 0.1f);
        }
    }

    [Fact]
    public void An_outline_stays_behind_the_faces_of_the_whole_text()
    {
        using PictureHost host = new(256, 256);
        // The kerning of -0.45 puts the centres 55 apart. The faces begin 2.5 from the middle, so
        // a point at 4.5 is on one face and also within the outline of the other disc, which
        // reaches to 7.5.
        AddText("oo", 100f);
        host.TakePicture();

        // The discs are 5 apart and their outlines 10 wide.
        foreach (float x in (ReadOnlySpan<float>)[-4.5f, 4.5f])
            Assert.Equal(new Color(1f, 0f, 0f), host.ColorAt(x, 0f), (a, b) => Vector4.Distance(a, b) < 0.1f);
        Assert.Equal(new Color(0f, 1f, 0f), host.ColorAt(0f, 0f), (a, b) => Vector4.Distance(a, b) < 0.1f);
    }

    private static void AddText(string content, float fontSize)
    {
        Material material = new(Shaders.Text);
        material.Set(ShaderProperty.Id("_OutlineColor"), new Color(0f, 1f, 0f));
        material.Set(ShaderProperty.Id("_OutlineWidth"), 0.5f);
        material.Set(ShaderProperty.Id("_UnderlayColor"), new Color(0f, 0f, 1f));
        material.Set(ShaderProperty.Id("_UnderlayOffsetY"), -0.5f);
        WorldText text = new SceneObject("text").AddComponent<WorldText>();
        text.Material = material;
        text.Color = new Color(1f, 0f, 0f);
        text.Layout.Font = CreateFont();
        text.FontSize = fontSize;
        text.Text = content;
    }

    private static Font CreateFont()
    {
        const int Size = TexelsPerSize;
        byte[] pixels = new byte[Size * Size * 4];
        for (int i = 0; i < Size * Size; i++)
        {
            Vector2 place = (new Vector2((i % Size) + 0.5f, (i / Size) + 0.5f) / Size) - new Vector2(0.5f);
            // Positive inside the disc. The edge is stored as half of 255, a point 0.2 outside as
            // 0 and a point 0.2 inside as 255.
            float distance = Radius - place.Length();
            pixels.AsSpan(i * 4, 4).Fill((byte)Math.Clamp(255f * (0.5f + (distance / (2f * Reach))), 0f, 255f));
        }

        // Vertically centred text stands with the middle of its capitals at the origin.
        Glyph disc = new(Advance: 1f, new Rect(0f, 0f, 1f, 1f), new Rect(0f, 0f, 1f, 1f));
        // The range spans both sides of the edge and so is twice the reach; it has to agree with
        // how the pixels were computed.
        FontMetrics metrics = new(Ascender: 1f, Descender: 0f, LineHeight: 1f, CapHeight: 1f, DistanceRange: 2f * Reach, TexelsPerSize);
        return new Font("Disc", new Texture("Disc", Size, Size, pixels), metrics, new Dictionary<int, Glyph> { ['o'] = disc }, new Dictionary<(int Left, int Right), float> { [('o', 'o')] = -0.45f });
    }
}
