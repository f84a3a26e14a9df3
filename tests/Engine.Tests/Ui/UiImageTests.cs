/*
 * Checks the meshes that images build when filled, sliced or trimmed, and that effects are applied
 * to them. The tests set up an image with a sprite over the whole 100 by 100 texture, call Rebuild
 * without stepping a frame and read the vertices, four to a quad. A texture coordinate times 100
 * is thus a pixel of the texture. The effect test steps the scene instead, since it looks at the
 * vertices that reach the draw list.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Engine.Tests.Ui;

public sealed class UiImageTests : IDisposable
{
    private static readonly Texture s_texture = new("texture", 100, 100, new byte[40000]);

    private readonly UiScene m_scene = new();

    public void Dispose() => m_scene.Dispose();

    /// <summary>
    /// The last four numbers bound the part of the texture that is shown. A radial fill starts at
    /// the top and goes clockwise: a quarter shows the upper right, a half the right side.
    /// </summary>
    [Theory]
    [InlineData(ImageKind.FilledHorizontally, 0.3f, 0f, 0f, 0.3f, 1f)]
    [InlineData(ImageKind.FilledVertically, 0.3f, 0f, 0f, 1f, 0.3f)]
    [InlineData(ImageKind.FilledRadially, 0.25f, 0.5f, 0.5f, 1f, 1f)]
    [InlineData(ImageKind.FilledRadially, 0.5f, 0.5f, 0f, 1f, 1f)]
    [InlineData(ImageKind.FilledRadially, 1f, 0f, 0f, 1f, 1f)]
    public void A_filled_image_shows_its_share(ImageKind kind, float amount, float left, float bottom, float right, float top)
    {
        UiImage image = UiScene.Add<UiImage>(m_scene.Canvas, "image", Vector2.Zero, new Vector2(200f, 100f));
        image.Sprite = new Sprite("sprite", s_texture, new Rect(0f, 0f, 100f, 100f));
        image.Kind = kind;
        image.FillAmount = amount;
        image.Rebuild();

        Vertex[] vertices = image.Mesh.Vertices.ToArray();
        AssertNear(new Vector2(left, bottom), new Vector2(vertices.Min(v => v.Uv.X), vertices.Min(v => v.Uv.Y)));
        AssertNear(new Vector2(right, top), new Vector2(vertices.Max(v => v.Uv.X), vertices.Max(v => v.Uv.Y)));
        // The bounds alone would not notice overlapping or missing quads, but the sum of the areas
        // does: a quarter of 200 by 100 is 5000.
        Assert.Equal(20000f * amount, vertices.Chunk(4).Sum(Area), 1f);
        // Each vertex keeps the texture coordinate of its place in the full image, so filling cuts
        // the picture and does not stretch it.
        Assert.All(vertices, v => AssertNear(new Vector2(v.Position.X + 100f, v.Position.Y + 50f), v.Uv * new Vector2(200f, 100f)));
    }

    [Fact]
    public void A_sliced_image_keeps_its_borders_while_they_fit()
    {
        UiImage image = UiScene.Add<UiImage>(m_scene.Canvas, "image", Vector2.Zero, new Vector2(200f, 15f));
        // The border goes left, bottom, right, top.
        image.Sprite = new Sprite("sprite", s_texture, new Rect(0f, 0f, 100f, 100f), pixelsPerUnit: 128f, border: new Vector4(20f, 10f, 30f, 20f));
        image.Kind = ImageKind.Sliced;
        image.Rebuild();

        Vertex[] vertices = image.Mesh.Vertices.ToArray();
        // In width the borders of 20 and 30 fit into 200 and keep their size, so the inner edges
        // are at -80 and 70.
        Assert.Equal([-100f, -80f, 70f, 100f], vertices.Select(v => v.Position.X).Distinct().Order());
        Assert.Equal([0f, 0.2f, 0.7f, 1f], vertices.Select(v => MathF.Round(v.Uv.X, 3)).Distinct().Order());
        // In height the borders need 10 + 20 = 30 but get 15, so both are halved to 5 and 10. They
        // meet at -2.5, and no middle is left between them.
        Assert.Equal([-7.5f, -2.5f, 7.5f], vertices.Select(v => MathF.Round(v.Position.Y, 3)).Distinct().Order());
    }

    [Fact]
    public void The_middle_of_a_sliced_image_that_does_not_fit_loses_thin_lines_and_is_not_squeezed()
    {
        (Vector2 Place, Vector2 Pixels)[] rows = SliceRows(new Vector4(20f, 10f, 30f, 20f), height: 80f);
        // A row is as high as the pixels it shows, which is what keeps it from being squeezed.
        Assert.All(rows, row => Assert.Equal(row.Place.Y - row.Place.X, row.Pixels.Y - row.Pixels.X, 0.01f));
        Assert.All(rows.Zip(rows.Skip(1)), pair => Assert.InRange(pair.Second.Pixels.X - pair.First.Pixels.Y, 0f, 3f));
        // Both outer edges of the texture must survive.
        Assert.Equal((0f, 100f), (rows[0].Pixels.X, rows[^1].Pixels.Y));
    }

    /// <summary>
    /// Without a lower and an upper border a single row shows the full height, squeezed from 100
    /// pixels to 80 units.
    /// </summary>
    [Fact]
    public void A_sliced_image_keeps_its_edges_where_it_has_no_borders() =>
        Assert.Equal(new Vector2(0f, 100f), Assert.Single(SliceRows(new Vector4(20f, 0f, 30f, 0f), height: 80f)).Pixels);

    [Theory]
    [InlineData(ImageKind.Simple)]
    [InlineData(ImageKind.Sliced)]
    public void A_stretched_image_shows_nothing_from_beside_its_visible_part(ImageKind kind)
    {
        UiImage image = UiScene.Add<UiImage>(m_scene.Canvas, "image", Vector2.Zero, new Vector2(100f));
        image.Sprite = new Sprite("sprite", s_texture, new Rect(0f, 0f, 100f, 100f), visibleRect: new Rect(20f, 10f, 50f, 60f));
        image.Kind = kind;
        image.Rebuild();

        Vertex[] vertices = image.Mesh.Vertices.ToArray();
        // The visible part starts at (20, 10) and is 50 by 60 pixels, so it ends at 70 in both
        // directions.
        AssertNear(new Vector2(0.2f, 0.1f), new Vector2(vertices.Min(v => v.Uv.X), vertices.Min(v => v.Uv.Y)));
        AssertNear(new Vector2(0.7f), new Vector2(vertices.Max(v => v.Uv.X), vertices.Max(v => v.Uv.Y)));
    }

    [Fact]
    public void An_effect_changes_the_quads_after_every_build()
    {
        UiImage image = UiScene.Add<UiImage>(m_scene.Canvas, "image", Vector2.Zero, new Vector2(100f));
        image.SceneObject.AddComponent<Darkener>();
        m_scene.Host.Step();
        image.Color = new Color(0.5f, 1f, 1f);
        m_scene.Host.Step();
        DrawList list = ((RecordingDevice)m_scene.Host.Host.Display.Device).Passes.Single().List;
        // The new red of 0.5 is halved once. Without the effect after the second build it would be
        // 0.5, and with the effect applied twice 0.125.
        Assert.Equal(new Color(0.25f, 0.5f, 0.5f), list.Vertices[0].Color);
    }

    /// <summary>From where to where the rows of an image go, from below, and which pixels of the texture they show.</summary>
    private (Vector2 Place, Vector2 Pixels)[] SliceRows(Vector4 border, float height)
    {
        UiImage image = UiScene.Add<UiImage>(m_scene.Canvas, "image", Vector2.Zero, new Vector2(200f, height));
        image.Sprite = new Sprite("sprite", s_texture, new Rect(0f, 0f, 100f, 100f), pixelsPerUnit: 128f, border: border);
        image.Kind = ImageKind.Sliced;
        image.Rebuild();
        return
        [
            .. from quad in image.Mesh.Vertices.ToArray().Chunk(4)
               where quad.Min(v => v.Position.X) == -100f
               select (new Vector2(quad.Min(v => v.Position.Y), quad.Max(v => v.Position.Y)),
                   100f * new Vector2(quad.Min(v => v.Uv.Y), quad.Max(v => v.Uv.Y))),
        ];
    }

    /// <summary>
    /// Sums the cross products along the edges. The result is positive for corners in clockwise
    /// order, so a quad turned the wrong way would lower the total.
    /// </summary>
    private static float Area(Vertex[] quad)
    {
        float area = 0f;
        for (int i = 0; i < 4; i++)
        {
            Vector3 from = quad[i].Position;
            Vector3 to = quad[(i + 1) % 4].Position;
            area += ((to.X * from.Y) - (from.X * to.Y)) / 2f;
        }

        return area;
    }

    private static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 1e-3f, $"{actual} is not {expected}.");

    /// <summary>
    /// Halves red, green and blue of the built vertices in place and leaves alpha alone.
    /// </summary>
    private sealed class Darkener : Component, IMeshEffect
    {
        public void ModifyMesh(UiGraphic graphic)
        {
            foreach (ref Vertex vertex in graphic.Mesh.Vertices)
                vertex.Color *= new Color(0.5f, 0.5f, 0.5f);
        }
    }
}
