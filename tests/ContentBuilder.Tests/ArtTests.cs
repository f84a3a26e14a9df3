/*
 * Bakes small SVG drawings in a temporary folder and checks the sprites loaded from the result:
 * size, pivot, border, pixels and mesh corners. A test first adds its drawings, then bakes, and
 * only then opens a store on the output. Most tests use the 10 x 20 rectangle of AddDrawing and
 * look up single texels with PixelAt. xUnit makes a new instance for each test case, so no case
 * sees the files of another.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.ContentBuilder.Tests;

public sealed class ArtTests : IDisposable
{
    private readonly ContentFolder m_content = new();

    public void Dispose() => m_content.Dispose();

    [Fact]
    public void A_sprite_keeps_what_its_drawing_says()
    {
        m_content.AddDrawing("board/plain");
        m_content.AddDrawing("board/items/set", """data-pivot=".25 1" data-border="1 2 3 4" data-ppu="64" data-scale="2" """);
        m_content.Bake();
        AssetStore store = OpenStore();

        Sprite plain = store.Get<Sprite>("board/plain");
        // Without data-ppu 128 pixels make one world unit, so 16 x 32 pixels become 0.125 x 0.25.
        Assert.Equal(new Vector2(16, 32) / 128, plain.Size);
        Assert.Equal(new Vector2(0.5f), plain.Pivot);

        Sprite set = store.Get<Sprite>("board/items/set");
        // A subfolder's drawing does not share the texture of the folder above it.
        Assert.NotSame(plain.Texture, set.Texture);
        // data-scale="2" doubles the baked pixels, 16 x 32 to 32 x 64.
        Assert.Equal(new Vector2(32, 64), set.PixelRect.Size);
        // The scale adds detail, not size: the world size is still the drawing's 16 x 32 over its
        // ppu of 64.
        Assert.Equal(new Vector2(16, 32) / 64, set.Size);
        Assert.Equal(new Vector2(0.25f, 1f), set.Pivot);
        // Borders are counted in baked pixels, so 1 2 3 4 is doubled along with the picture.
        Assert.Equal(new Vector4(2, 4, 6, 8), set.Border);
    }

    [Fact]
    public void Clear_pixels_carry_the_colour_beside_them_and_are_not_drawn()
    {
        m_content.AddDrawing("board/plain");
        m_content.Bake();
        Sprite sprite = OpenStore().Get<Sprite>("board/plain");

        // Rows count from the bottom here but from the top in the SVG. The rectangle covers SVG
        // rows 4 to 23 of 32, which are rows 8 to 27 here, so (2, 8) is its lower left texel.
        Assert.Equal((255, 0, 0, 255), PixelAt(sprite, 2, 8));
        Assert.Equal((255, 0, 0, 0), PixelAt(sprite, 1, 8));
        // Even outside the drawing, five texels from the rectangle both ways, the colour is red
        // with no alpha. Smoothed sampling at the edge therefore mixes in no foreign colour.
        Assert.Equal((255, 0, 0, 0), PixelAt(sprite, -3, 3));
        // The last of the smaller copies is one texel, and what was clear has no say in its colour.
        Assert.Equal([255, 0, 0], sprite.Texture!.Pixels[^4..^1]);
        // The rectangle and one clear pixel around it, in world units from the middle of the drawing.
        Assert.Equal(new Vector3(1 - 8, 7 - 16, 0) / 128, sprite.Vertices[0].Position);
        // The rectangle ends at (12, 28); one pixel more is (13, 29), and the middle of the
        // drawing is (8, 16).
        Assert.Equal(new Vector3(13 - 8, 29 - 16, 0) / 128, sprite.Vertices[^1].Position);
    }

    [Fact]
    public void A_mostly_clear_drawing_keeps_its_size_but_takes_only_the_room_of_what_shows()
    {
        m_content.Add("art/board/lid.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="200" height="200"><rect x="20" y="40" width="60" height="10" fill="red"/></svg>
            """);
        m_content.Bake();
        Sprite sprite = OpenStore().Get<Sprite>("board/lid");

        // The size is that of the whole drawing, so trimming the clear part doesn't change the
        // layout.
        Assert.Equal(new Vector2(200) / 128, sprite.Size);
        // The rectangle starts at x 20 and, counted from the bottom, at y 200 - 40 - 10 = 150. One
        // clear pixel around it gives (19, 149), and the middle is (100, 100).
        Assert.Equal(new Vector3(19 - 100, 149 - 100, 0) / 128, sprite.Vertices[0].Position);
        Assert.Equal((255, 0, 0, 255), PixelAt(sprite, 20, 150));
        Assert.Equal((255, 0, 0, 0), PixelAt(sprite, 19, 149));
        // Ten rows and a clear one on either side make 12. A texture that held all 200 rows would
        // fail here.
        Assert.InRange(sprite.Texture!.Height, 12, 24);
    }

    [Fact]
    public void A_shape_is_baked_as_the_distances_from_its_outline()
    {
        m_content.Add("art/board/glow.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="80" height="80" data-field="16"><circle cx="40.3" cy="40" r="20"/></svg>
            """);
        m_content.Bake();
        Sprite sprite = OpenStore().Get<Sprite>("board/glow");
        for (int i = 0; i < 80 * 80; i++)
        {
            (int y, int x) = Math.DivRem(i, 80);
            // The true distance from the pixel's centre to the circle, positive inside. The
            // circle's centre is at half the height, so it doesn't matter from which end the rows
            // are counted.
            float inside = 20f - Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(40.3f, 40f));
            // Alpha 0 to 255 stands for -16 to 16 pixels, with the outline at 127.5. One step is
            // 32 / 255, about 0.125 pixels, so the tolerance of 0.4 allows about three steps.
            float baked = ((PixelAt(sprite, x, y).A / 255f) - 0.5f) * 32f;
            // Beyond the reach the field is flat: the middle of the circle is 20 pixels inside but
            // is baked as 16.
            Assert.Equal(Math.Clamp(inside, -16f, 16f), baked, 0.4f);
        }
    }

    [Fact]
    public void A_big_drawing_has_its_own_texture()
    {
        m_content.AddDrawing("towns/small");
        m_content.AddDrawing("towns/quay", "data-scale=\"40\"");
        m_content.Bake();
        AssetStore store = OpenStore();

        // Of 640 by 1280 pixels, the rectangle and one clear pixel around it.
        Texture own = store.Get<Sprite>("towns/quay").Texture!;
        // At scale 40 the rectangle is 400 x 800 pixels, and the clear border adds 2 each way.
        Assert.Equal((402, 802), (own.Width, own.Height));
        // Without smaller copies.
        Assert.Equal(402 * 802 * 4, own.Pixels.Length);
        Assert.NotSame(own, store.Get<Sprite>("towns/small").Texture);
    }

    /// <summary>
    /// Each case gives the drawing, the line the fault must name and how the message begins. A bad
    /// attribute is reported on its own line, 2, not on that of its tag. The borders fail because 5
    /// + 5 is more than the width of 8.
    /// </summary>
    [Theory]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' width='8'/>", 1, "The drawing has no height.")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg'\n width='8' height='8' data-pivot='1'/>", 2, "data-pivot takes 2 numbers, not \"1\".")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg'\n width='8' height='8' data-border='5 0 5 0'/>", 2, "The borders are wider than the drawing.")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'>\n\n<rect fill='url(#sky)'/></svg>", 3, "Nothing here and nothing in shared.svg is called \"sky\".")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg'>\n<rect></svg>", 2, "The 'rect' start tag")]
    public void A_bad_drawing_fails_with_file_and_line(string text, int line, string message)
    {
        m_content.Add("art/board/bad.svg", text);
        AggregateException faults = Assert.Throws<AggregateException>(m_content.Bake);

        string fault = Assert.Single(faults.InnerExceptions).ToString();
        // The text stops after the comma, so the column is left open.
        Assert.StartsWith($"{m_content.PathOf("art/board/bad.svg")}({line},", fault);
        Assert.Contains($"): error CONTENT: {message}", fault);
    }

    [Fact]
    public void Drawings_use_shared_definitions_and_what_these_use()
    {
        // "green" has no stops of its own and only points to "stops", so the drawing comes out
        // right only if both definitions reach it.
        m_content.Add("art/shared.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"><defs>
              <linearGradient id="stops"><stop stop-color="#00ff00"/></linearGradient>
              <linearGradient id="green" xlink:href="#stops"/>
            </defs></svg>
            """);
        m_content.AddDrawing("board/leaf", color: "url(#green)");
        m_content.Bake();

        Assert.Equal((0, 255, 0, 255), PixelAt(OpenStore().Get<Sprite>("board/leaf"), 5, 15));
    }

    private static (int R, int G, int B, int A) PixelAt(Sprite sprite, int x, int y)
    {
        Texture texture = sprite.Texture!;
        // x and y count from the lower left corner of the drawing and may lie outside it, as long
        // as they still hit the texture. Each texel takes four bytes: red, green, blue, alpha.
        int i = (((int)sprite.PixelRect.Min.X + x) + (((int)sprite.PixelRect.Min.Y + y) * texture.Width)) * 4;
        return (texture.Pixels[i], texture.Pixels[i + 1], texture.Pixels[i + 2], texture.Pixels[i + 3]);
    }

    private AssetStore OpenStore()
    {
        AssetStore store = new(m_content.Output);
        store.Register<Sprite>(new SpriteLoader(store));
        return store;
    }
}
