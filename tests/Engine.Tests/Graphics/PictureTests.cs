/*
 * Draws small scenes and reads the colours of single pixels back. A PictureHost of the wanted size
 * is made first, then objects are added, TakePicture draws them and ColorAt looks them up in world
 * units. Where positions are compared, a unit is a pixel and the origin lies in the middle, so
 * pixel centres stand at halves, such as -39.5 for the first of 80. What is added later is drawn
 * over, or tested against, what came before, so the order of adding matters.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Graphics;

public sealed class PictureTests
{
    private static readonly Color s_red = new(1f, 0f, 0f);
    private static readonly Color s_green = new(0f, 1f, 0f);

    [Fact]
    public void Each_of_the_eight_stencil_bits_masks_by_itself()
    {
        using PictureHost host = new(80, 20);
        for (int bit = 0; bit < 8; bit++)
        {
            float x = -35f + (10f * bit);
            Material mask = new(Shaders.SpriteMask);
            mask.Set(ShaderProperty.StencilWriteMask, 1 << bit);
            // The mask has to come before its testers, which read what it left in the stencil.
            AddSquare(x, 5f, 10f, mask, Color.White);
            for (int tested = 0; tested < 8; tested++)
            {
                // Above, each mask admits only its own channel; below there is no mask.
                AddSquare(x - 4.5f + tested, 4.5f, 1f, Tester(tested, StencilComparison.Equal), s_red);
                AddSquare(x - 4.5f + tested, -4.5f, 1f, Tester(tested, StencilComparison.NotEqual), s_green);
            }
        }

        host.TakePicture();
        for (int bit = 0; bit < 8; bit++)
        {
            for (int tested = 0; tested < 8; tested++)
            {
                float x = -39.5f + (10f * bit) + tested;
                Assert.Equal(tested == bit ? s_red : Color.Black, host.ColorAt(x, 4.5f));
                Assert.Equal(s_green, host.ColorAt(x, -4.5f));
            }
        }

        static Material Tester(int bit, StencilComparison comparison)
        {
            Material material = new(Shaders.Sprite);
            // The reference has all eight bits set, so the read mask alone picks the bit compared.
            // On the mask of bit 3, the tester of bit 3 finds 8 equal to 8 and draws, while that
            // of bit 4 compares 16 with 0 and doesn't.
            material.Set(ShaderProperty.StencilReference, 255f);
            material.Set(ShaderProperty.StencilReadMask, 1 << bit);
            material.Set(ShaderProperty.StencilComparison, (float)comparison);
            return material;
        }
    }

    [Fact]
    public void The_clear_part_of_a_picture_masks_nothing()
    {
        using PictureHost host = new(20, 20);
        // The left texel is clear and the right one opaque. Point filtering doesn't blend them, so
        // the edge is sharp at x = 0.
        Texture half = new("half", 2, 1, [255, 255, 255, 0, 255, 255, 255, 255], TextureFilter.Point);
        AddSquare(0f, 0f, 20f, new Material(Shaders.SpriteMask), Color.White, half);
        Material inside = new(Shaders.Sprite);
        inside.Set(ShaderProperty.StencilReference, 255f);
        inside.Set(ShaderProperty.StencilReadMask, 1f);
        inside.Set(ShaderProperty.StencilComparison, (float)StencilComparison.Equal);
        AddSquare(0f, 0f, 20f, inside, s_red);
        host.TakePicture();
        Assert.Equal(Color.Black, host.ColorAt(-5f, 0f));
        Assert.Equal(s_red, host.ColorAt(5f, 0f));
    }

    [Fact]
    public void Tints_above_one_brighten_and_blend_factors_and_colour_masks_hold()
    {
        using PictureHost host = new(60, 20);
        Texture grey = new("grey", 1, 1, [100, 100, 100, 255]);
        // Tint times grey is expected, uncut above one: 200, 100 and 50.
        AddSquare(-25f, 0f, 10f, new Material(Shaders.Sprite), new Color(2f, 1f, 0.5f), grey);

        Color half = new(1f, 1f, 1f, 0.5f);
        (float Source, float Destination)[] factors = [(5f, 10f), (5f, 1f), (1f, 10f), (1f, 0f)];
        for (int i = 0; i < factors.Length; i++)
        {
            Material material = new(Shaders.Sprite);
            material.Set(ShaderProperty.BlendSource, factors[i].Source);
            material.Set(ShaderProperty.BlendDestination, factors[i].Destination);
            AddSquare(-15f + (10f * i), 0f, 10f, new Material(Shaders.Sprite), Color.White, grey);
            // A second grey of 100 at half alpha lies on the first. Half of each gives 100, a
            // whole and a half give 150, and the upper one alone gives 100.
            AddSquare(-15f + (10f * i), 0f, 10f, material, half, grey);
        }

        Material redOnly = new(Shaders.Sprite);
        // With this mask only the red of the white square is written, which leaves 255, 0, 0.
        redOnly.Set(ShaderProperty.ColorMask, 8f);
        AddSquare(25f, 0f, 10f, redOnly, Color.White);

        host.TakePicture();
        AssertNear(200, 100, 50, host.ColorAt(-25f, 0f));
        AssertNear(100, 100, 100, host.ColorAt(-15f, 0f));
        AssertNear(150, 150, 150, host.ColorAt(-5f, 0f));
        AssertNear(150, 150, 150, host.ColorAt(5f, 0f));
        AssertNear(100, 100, 100, host.ColorAt(15f, 0f));
        AssertNear(255, 0, 0, host.ColorAt(25f, 0f));
    }

    [Fact]
    public void A_clip_cuts_at_the_pixel_and_a_material_can_move_what_it_draws()
    {
        using PictureHost host = new(40, 20);
        Material moved = new(Shaders.Sprite);
        moved.Set(ShaderProperty.HasAdditionalTransform, 1f);
        moved.Set(ShaderProperty.AdditionalTransform0, new Vector4(2f, 0f, 0f, 0f));
        // The ids of the transform's vectors follow one another. In the sprite's own units x
        // becomes 2x + 1, which takes the edges -0.5 and 0.5 to 0 and 2. The scale of 4 and the
        // position of -10 then put them at -10 and -2.
        moved.Set(ShaderProperty.AdditionalTransform0 + 3, new Vector4(1f, 0f, 0f, 1f));
        AddSquare(-10f, 0f, 4f, moved, s_red);
        new SceneObject("clipped").AddComponent<ClippedSquare>().Material = new Material(Shaders.Sprite);
        host.TakePicture();

        // Twice as wide, and one of its own widths to the right.
        for (float x = -19.5f; x < 0f; x++)
            Assert.Equal(x is > -10f and < -2f ? s_red : Color.Black, host.ColorAt(x, 0f));
        for (float x = 0.5f; x < 20f; x++)
            Assert.Equal(x is > 3f and < 8f ? s_green : Color.Black, host.ColorAt(x, -8.5f));
        // Half a unit above the clip's upper edge at -8.
        Assert.Equal(Color.Black, host.ColorAt(5f, -7.5f));
    }

    [Fact]
    public void A_closed_line_has_round_corners_and_covers_no_pixel_twice()
    {
        using PictureHost host = new(60, 60);
        LineRenderer line = new SceneObject("line").AddComponent<LineRenderer>();
        line.Material = new Material(Shaders.Sprite);
        // Half red over black gives 0.5 where the line is painted once and 0.75 where it is
        // painted twice, so an overlap shows in the colour.
        line.Color = new Color(1f, 0f, 0f, 0.5f);
        line.Width = 10f;
        line.IsLoop = true;
        line.SetPoints([new(-20f, -20f, 0f), new(20f, -20f, 0f), new(20f, 20f, 0f), new(0f, 20f, 0f), new(0f, 0f, 0f), new(-20f, 0f, 0f)]);
        host.TakePicture();

        int covered = 0;
        for (float y = -29.5f; y < 30f; y++)
        {
            for (float x = -29.5f; x < 30f; x++)
            {
                float red = host.ColorAt(x, y).R;
                Assert.True(red is 0f or (> 0.49f and < 0.51f), $"{red} at {x}, {y}");
                covered += red > 0f ? 1 : 0;
            }
        }

        // 160 units of band, less what six round corners lack to square ones.
        float area = (160f * 10f) - (6f * (25f - (MathF.PI * 25f / 4f)));
        // The area is about 1568. A pixel on the edge counts wholly or not at all, hence the
        // tolerance.
        Assert.InRange(covered, area - 10f, area + 10f);
    }

    [Fact]
    public void An_unloaded_texture_is_read_again_when_it_is_drawn()
    {
        using PictureHost host = new(20, 20);
        int reads = 0;
        // The first read sets the red byte and the second the green one, so the colour tells how
        // often the pixels were read. Reading again for the second picture would already turn it
        // green.
        Texture texture = new("filed", 1, 1, pixels => pixels[3] = pixels[reads++] = 255);
        AddSquare(0f, 0f, 10f, new Material(Shaders.Sprite), Color.White, texture);
        host.TakePicture();
        host.TakePicture();
        Assert.Equal(s_red, host.ColorAt(0f, 0f));

        texture.Unload();
        host.TakePicture();
        Assert.Equal(s_green, host.ColorAt(0f, 0f));
    }

    [Fact]
    public void A_changed_texture_shows_and_a_picture_can_be_drawn_in_another()
    {
        using PictureHost host = new(20, 20);
        Texture texture = new("changing", 1, 1, [255, 0, 0, 255]);
        SpriteRenderer square = AddSquare(0f, 0f, 10f, new Material(Shaders.Sprite), Color.White, texture);
        host.TakePicture();
        Assert.Equal(s_red, host.ColorAt(0f, 0f));

        texture.Pixels[0] = 0;
        texture.Pixels[1] = 255;
        // The bytes were changed in place, and this call makes the next picture use them.
        texture.MarkChanged();
        host.TakePicture();
        Assert.Equal(s_green, host.ColorAt(0f, 0f));

        RenderTexture screen = new("screen", 8, 8);
        Camera inner = new SceneObject("inner").AddComponent<Camera>();
        inner.Target = screen;
        // Cameras draw in ascending depth, so a low one fills the target before the square shows
        // it.
        inner.Depth = -1f;
        // With no layer to see, this camera only clears to red, and the square isn't drawn into
        // the very texture it shows.
        inner.CullingMask = 0;
        inner.Background = s_red;
        // 8 pixels at 8 per unit are one unit, as before, so the square keeps its size of 10.
        square.Sprite = new Sprite("screen", screen, new Rect(0f, 0f, 8f, 8f), pixelsPerUnit: 8f);
        host.TakePicture();
        Assert.Equal(s_red, host.ColorAt(0f, 0f));
    }

    [Fact]
    public void The_margins_of_a_wide_window_take_on_the_light_of_the_view()
    {
        using PictureHost host = new(1, 1);
        (host.Camera.Target, host.Camera.Background) = (null, s_red);
        for (int i = 0; i < 5; i++)
            host.TakePicture();
        byte[] pixels = EngineHost.Current.Display.Device.Read(null);
        // With an even number of rows, half the length is the start of the middle row, at the left
        // edge. The byte there must be brighter than black but well below the 255 of the view
        // itself.
        Assert.InRange(pixels[pixels.Length / 2], 30, 150);
    }

    [Fact]
    public void Every_shader_draws()
    {
        using PictureHost host = new(20, 20);
        foreach (Shader shader in Shaders.All)
        {
            SpriteRenderer square = AddSquare(0f, 0f, 16f, new Material(shader), Color.White);
            square.Material!.Set(ShaderProperty.ColorMask, PixelState.AllColors);
            square.Material.Set(ShaderProperty.Id("_MaskColor"), Color.White);
            square.Material.Set(ShaderProperty.Id("_ShadowColor"), Color.White);
            square.Material.Set(ShaderProperty.Id("_Radius"), 4f);
            square.Material.Set(ShaderProperty.Id("_HalfThickness"), 4f);
            host.TakePicture();
            // One of the two places is enough, since a shader may leave a part of its square
            // empty.
            Assert.True(host.ColorAt(5f, 5f) != Color.Black || host.ColorAt(0f, 4f) != Color.Black, $"{shader.Name} draws nothing.");
            // If the square stayed, the next shader could pass by what this one draws.
            square.SceneObject.DestroyNow();
        }
    }

    private static SpriteRenderer AddSquare(float x, float y, float size, Material material, Color color, Texture? texture = null)
    {
        SpriteRenderer renderer = new SceneObject("square").AddComponent<SpriteRenderer>();
        texture ??= Texture.White;
        renderer.Sprite = new Sprite("square", texture, new Rect(0f, 0f, texture.Width, texture.Height), pixelsPerUnit: texture.Height);
        renderer.Transform.Position = new Vector3(x, y, 0f);
        // The sprite measures Width / Height by 1 units, and the scale makes that size by size. A
        // texture of 2 by 1 pixels at size 20 is scaled by 10 and 20.
        renderer.Transform.LocalScale = new Vector3(size * texture.Height / texture.Width, size, 1f);
        renderer.Material = material;
        renderer.Color = color;
        return renderer;
    }

    private static void AssertNear(int red, int green, int blue, Color color)
    {
        Vector3 difference = (new Vector3(color.R, color.G, color.B) * 255f) - new Vector3(red, green, blue);
        // The distance is taken over the three channels together, in steps of 255, and leaves room
        // for rounding.
        Assert.True(difference.Length() < 3f, $"{color} is not {red}, {green}, {blue} of 255.");
    }

    /// <summary>Fills the picture through a clip of 5 by 2 pixels at its bottom.</summary>
    private sealed class ClippedSquare : Renderer
    {
        /// <summary>
        /// The bounds span the whole picture of 40 by 20, so the object counts as in view and only
        /// the clip cuts it.
        /// </summary>
        public override Bounds LocalBounds => new(new Vector3(-20f, -10f, 0f), new Vector3(20f, 10f, 0f));

        protected internal override void Paint(Painter painter, int materialIndex)
        {
            QuadMesh quad = new();
            quad.Add(new Rect(-20f, -10f, 40f, 20f), new Rect(0f, 0f, 1f, 1f), s_green);
            // The clip is in pixels from the lower left corner. Columns 23 to 28 of 40 are x = 3
            // to 8, and the lowest two rows are y = -10 to -8.
            quad.Paint(painter, new PaintState(Material!, Transform.LocalToWorld, Color.White, Clip: new Rect(23f, 0f, 5f, 2f)));
        }
    }
}
