/*
 * Checks the sprite-based UI in a headless host: alpha groups, image and ring meshes, canvas
 * scaling, safe areas, sorting groups and allocations. A test builds scene objects, mostly through
 * Add, which gives them a rect, then runs frames with the host's Step so that components take up
 * their changes, and reads the resulting colours, bounds or offsets. The constructor sets up the
 * tagged camera that the canvas checks are measured from, and Dispose ends the host after the
 * test.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Tests.Text;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Render;

public sealed class SpriteUITests : IDisposable
{
    /// <summary>
    /// Shared by the tests as a static; 64 * 64 * 4 bytes give four bytes to a pixel.
    /// </summary>
    private static readonly Texture s_texture = new("texture", 64, 64, new byte[64 * 64 * 4]);

    private readonly HeadlessHost m_host = new();
    private readonly Camera m_camera;

    public SpriteUITests()
    {
        m_camera = new SceneObject("camera").AddComponent<Camera>();
        // The canvas test adds this position to the half size of the view, so its expected corner
        // changes with these numbers.
        m_camera.Transform.Position = new Vector3(3f, 4f, -10f);
        m_camera.SceneObject.AddComponent<CameraTag>();
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Groups_multiply_into_every_element_below_them()
    {
        // The root stays inactive until both groups and both elements exist, so they all become
        // active together.
        SceneObject outer = new("outer", isRect: true, isActive: false);
        AlphaGroup a = outer.AddComponent<AlphaGroup>();
        AlphaGroup b = Add("inner", outer).AddComponent<AlphaGroup>();
        SpriteImage image = Add("image", b.SceneObject).AddComponent<SpriteImage>(i => i.Color = new Color(1f, 0.5f, 1f, 0.5f));
        SpriteUIText text = Add("text", b.SceneObject).AddComponent<SpriteUIText>();
        outer.SetActive(true);
        (a.Alpha, b.Alpha) = (0.5f, 0.4f);
        // The alphas multiply down the tree: 0.5 * 0.4 = 0.2 for the text, which is opaque itself,
        // and 0.2 * 0.5 = 0.1 for the image.
        Assert.Equal((0.1f, 0.2f), Show());
        b.Alpha = 0.8f;
        // Taken literally, 0.9995 * 0.8 would leave the text at 0.7996. The expected 0.8 needs a
        // group this close to one to count as one.
        a.Alpha = 0.9995f;
        Assert.Equal((0.4f, 0.8f), Show());
        Assert.Equal(0.5f, image.Renderer.Color.G);

        // Colouring the text itself colours the element, and the group still fades it.
        text.TextMesh.Color = new Color(0f, 0f, 1f, 0.5f);
        // The text's own alpha of 0.5 times the group's 0.8 gives 0.4, while Color below still
        // returns the unfaded 0.5. Fading must not be written back into Color, or it would be
        // applied again with the next change.
        Assert.Equal((0.4f, 0.4f), Show());
        Assert.Equal(new Color(0f, 0f, 1f, 0.5f), text.Color);
        // The tween runs on the text's own alpha while the group is at 0.8. Once the group is back
        // at 1 the text must reach exactly 1, with its blue untouched.
        text.JTAlpha(1f, 0.05f);
        m_host.Step(5);
        b.Alpha = 1f;
        Assert.Equal((0.5f, 1f), Show());
        Assert.Equal(1f, text.TextMesh.Color.B);

        // An element may come after its object.
        b.Alpha = 0.5f;
        SpriteImage late = Add("late", b.SceneObject).AddComponent<SpriteImage>();
        Show();
        Assert.Equal(0.5f, late.Renderer.Color.A);

        (float Image, float Text) Show()
        {
            // Changes of alpha reach the renderers only as frames run. Rounding to five digits
            // removes float noise but still tells 0.7996 from 0.8.
            m_host.Step(2);
            return (MathF.Round(image.Renderer.Color.A, 5), MathF.Round(text.TextMesh.Color.A, 5));
        }
    }

    /// <summary>
    /// The expected sizes come from a rect 100 units square and a sprite of 64 by 32. Keeping the
    /// 2:1 aspect gives 100 by 50, but only for a simple image; the sliced one fills the rect even
    /// with the flag on. The filled one covers x from -50 to 0, hence the centre at -25 and the
    /// width of 50.
    /// </summary>
    [Theory]
    [InlineData(SpriteImageType.Simple, true, 0f, 100f, 50f)]
    [InlineData(SpriteImageType.Simple, false, 0f, 100f, 100f)]
    [InlineData(SpriteImageType.Sliced, true, 0f, 100f, 100f)]
    [InlineData(SpriteImageType.Filled, true, -25f, 50f, 100f)]
    public void An_image_fits_its_sprite_into_the_rect(SpriteImageType type, bool preserveAspect, float x, float width, float height)
    {
        SpriteImage image = Add("image").AddComponent<SpriteImage>(i => (i.Type, i.PreserveAspect) = (type, preserveAspect));
        // The pivot lies in a corner, yet the bounds are expected around the middle of the rect,
        // so the pivot must not shift the image. Sliced and filled images get a border of 4 on
        // each side.
        image.Sprite = new Sprite(
            "sprite", s_texture, new Rect(0f, 0f, 64f, 32f), 32f, pivot: Vector2.Zero, border: type == SpriteImageType.Simple ? default : new Vector4(4f));
        m_host.Step();
        Bounds bounds = image.Renderer.Bounds;
        Assert.True(bounds.Center.Approximately(new Vector3(x, 0f, 0f), 0.001f), $"{bounds}");
        Assert.True(bounds.Size.Approximately(new Vector3(width, height, 0f), 0.001f), $"{bounds}");
    }

    [Fact]
    public void A_ring_grows_with_its_progress()
    {
        CircularProgress ring = Add("ring").AddComponent<CircularProgress>(r => r.ThicknessConstant = 5f);
        m_host.Step();
        Mesh mesh = ring.Renderer.RenderedMesh!;
        // Vertices come in pairs, outer then inner: 23 pairs enclose 22 quads, and 22 * 6 = 132
        // indices.
        Assert.Equal((46, 132), (mesh.Vertices.Count, mesh.Indices.Count));
        Assert.Equal((50f, 35f), (MathF.Round(mesh.Vertices[0].Position.Length(), 3), MathF.Round(mesh.Vertices[1].Position.Length(), 3)));
        // The second vertex from the end is the outer one of the last pair, so it marks where the
        // arc stops: radius 50 at 0.3 pi, or 54 degrees.
        Assert.True(mesh.Vertices[^2].Position.Approximately(50f * new Vector3(MathF.Cos(0.3f * MathF.PI), MathF.Sin(0.3f * MathF.PI), 0f), 0.001f));
        ring.Progress = 0f;
        m_host.Step();
        // The mesh was fetched before the change, so the ring has to rewrite that same mesh
        // instead of replacing it.
        Assert.Empty(mesh.Indices);
    }

    /// <summary>
    /// The view is 1000 by 2000 and the reference 1080 by 1920. Matching the width gives 1080 by
    /// 1080 * 2 = 2160, matching the height gives 1920 / 2 = 960 by 1920. Expand takes the larger
    /// canvas and Shrink the smaller; Shrink does so although its match of 0 would ask for the
    /// width.
    /// </summary>
    [Theory]
    [InlineData(ScreenMatchMode.MatchWidthOrHeight, 0f, 1080f, 2160f)]
    [InlineData(ScreenMatchMode.MatchWidthOrHeight, 1f, 960f, 1920f)]
    [InlineData(ScreenMatchMode.Shrink, 0f, 960f, 1920f)]
    [InlineData(ScreenMatchMode.Expand, 0f, 1080f, 2160f)]
    public void A_canvas_fills_the_view_in_units_of_its_reference(ScreenMatchMode mode, float match, float width, float height)
    {
        m_host.Host.View.Resize(1000, 2000);
        SceneObject canvas = Add("canvas");
        canvas.AddComponent<SpriteCanvasScaler>(s => (s.ScreenMatchMode, s.MatchWidthOrHeight) = (mode, match));
        // No frame has run yet, so the scaler has to size the rect as soon as it is added.
        Assert.True(canvas.RectTransform.Size.Approximately(new Vector2(width, height), 0.01f), $"{canvas.RectTransform.Size}");
        m_camera.OrthographicSize = 7f;
        m_host.Step();
        Vector3[] corners = new Vector3[4];
        canvas.RectTransform.GetWorldCorners(corners);
        // Corner 2 is the top right. With a half height of 7 and an aspect of 0.5 it lies at 3 +
        // 3.5 and 4 + 7, one unit in front of the camera at z = -10 + 1.
        Assert.True(corners[2].Approximately(new Vector3(6.5f, 11f, -9f), 0.001f), $"{corners[2]}");
    }

    [Fact]
    public void The_safe_area_spares_half_of_the_home_bar_and_all_of_the_notch()
    {
        m_host.Host.View.Resize(1000, 2000);
        // X is covered at the bottom and Y at the top, in pixels.
        m_host.Host.View.CoveredEdges = new Vector2(100f, 50f);
        SceneObject canvas = Add("canvas");
        canvas.AddComponent<SpriteCanvasScaler>();
        RectTransform area = Add("area", canvas).RectTransform;
        area.SceneObject.AddComponent<SpriteUISafeArea>(a => a.MaxTopOffset = 40f);
        RectTransform plainArea = Add("area", Add("plain canvas")).RectTransform;
        plainArea.SceneObject.AddComponent<SafeArea>();
        m_host.Step();
        // Half of the 100 pixels at the bottom is 50, and 1920 units over 2000 pixels make that
        // 48. The 50 pixels at the top count in full and would be 48 as well, but MaxTopOffset
        // cuts them to 40.
        Assert.Equal((new Vector2(0f, 48f), new Vector2(0f, -40f)), (area.OffsetMin, area.OffsetMax));
        // The plain area has no cap, so both edges keep their 50 pixels, at 1.125 units each.
        Assert.Equal((new Vector2(0f, 56.25f), new Vector2(0f, -56.25f)), (plainArea.OffsetMin, plainArea.OffsetMax));
    }

    [Fact]
    public void A_canvas_is_lifted_above_a_layer_and_put_back()
    {
        SortingGroup canvas = Add("canvas").AddComponent<SpriteCanvas>().SortingGroup;
        SortingGroup inner = Add("inner", canvas.SceneObject).AddComponent<SortingGroup>();
        SortingGroup upper = Add("upper", canvas.SceneObject).AddComponent<SortingGroup>();
        canvas.SortingLayer = 3;
        inner.SortingLayer = 1;
        upper.SortingLayer = 5;
        // The inner group is left out on purpose of the check: only groups that sort at the root
        // are moved with the canvas.
        canvas.SortsAtRoot = upper.SortsAtRoot = true;
        canvas.ElevateHierarchyAbove(6, out int offset);
        // Above 6 means 7, so the canvas moves by 7 - 3 = 4 and the upper group from 5 to 9,
        // keeping their distance. The inner group stays at 1.
        Assert.Equal((4, 7, 1, 9), (offset, canvas.SortingLayer, inner.SortingLayer, upper.SortingLayer));
        canvas.AddSortingOffsetToHierarchy(-offset, 0);
        Assert.Equal((3, 5), (canvas.SortingLayer, upper.SortingLayer));
        // The canvas is at 3 again, and 3 + 8 = 11 is refused.
        Assert.Equal(
            "Layer index is out of range: 11, offset=8",
            Assert.Throws<ArgumentException>(() => canvas.AddSortingOffsetToHierarchy(8, 0)).Message);
    }

    [Fact]
    public void Receivers_get_the_group_of_the_nearest_canvas()
    {
        SpriteCanvas outer = Add("outer").AddComponent<SpriteCanvas>();
        SpriteCanvas inner = Add("inner", outer.SceneObject).AddComponent<SpriteCanvas>();
        Receiver receiver = Add("receiver", inner.SceneObject).AddComponent<Receiver>();
        outer.SortingOrder = inner.SortingOrder = 3;
        m_host.Step();
        // One entry is expected: the outer canvas must not pass its group through the inner one,
        // and new sorting orders must not cause a second call.
        Assert.Equal([inner.SortingGroup], receiver.Groups);
    }

    [Fact]
    public void What_moves_fades_and_fills_allocates_nothing()
    {
        SceneObject canvas = Add("canvas");
        canvas.AddComponent<SpriteCanvasScaler>();
        AlphaGroup group = canvas.AddComponent<AlphaGroup>();
        SpriteImage image = Add("image", canvas).AddComponent<SpriteImage>(i => i.Type = SpriteImageType.Filled);
        image.Sprite = new Sprite("sprite", s_texture, new Rect(0f, 0f, 64f, 64f), 64f, border: new Vector4(4f));
        CircularProgress ring = Add("ring", canvas).AddComponent<CircularProgress>();
        SceneObject mover = new("mover");
        mover.AddComponent<SpriteMeshRenderer>(r => r.Sprite = image.Sprite);
        mover.AddComponent<SquashAndStretch>();
        mover.AddComponent<TrailEmitter>(t => (t.Material, t.Life) = (new Material(Shaders.Trail), 0.2f));
        WorldText text = new SceneObject("text").AddComponent<WorldText>(t => (t.Layout.Font, t.Text) = (BlockFont.Create(), "11 22"));
        text.SceneObject.AddComponent<TextAnimation>(a =>
        {
            a.Texts = [text];
            a.Preset = new TextAnimationPreset();
            a.IsLooping = true;
        });

        // The first frames let buffers and caches grow to their size. They also take the values
        // past those of the 20 measured frames, which only go up to 19 * 0.02 = 0.38.
        Step(60);
        Assert.Equal(0, Allocation.Of(() => Step(20)));

        void Step(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                group.Alpha = image.FillAmount = ring.Progress = i * 0.02f;
                mover.Transform.Position = new Vector3(MathF.Sin(i * 0.1f), MathF.Cos(i * 0.1f), 0f);
                m_host.Host.Step();
            }
        }
    }

    private static SceneObject Add(string name, SceneObject? parent = null) => new(name, parent?.Transform, isRect: true);

    /// <summary>
    /// Keeps each call rather than the last group, so that repeated or wrong calls show up.
    /// </summary>
    private sealed class Receiver : Component, ISortingGroupReceiver
    {
        public List<SortingGroup> Groups { get; } = [];

        public void SetSortingGroup(SortingGroup sortingGroup) => Groups.Add(sortingGroup);
    }
}
