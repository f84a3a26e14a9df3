/*
 * Checks in which order renderers are drawn and which of them share a draw call, on a device that
 * records the draw lists. Add puts the first letter of a name into the red of the renderer's
 * colour; Draw steps a frame, reads the letters back out of the vertices and joins them into one
 * string to compare. Where order is tested, names therefore need distinct first letters. The
 * sprites share one texture unless a test replaces it, so that the texture doesn't split a draw.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Graphics;

public sealed class RenderQueueTests : IDisposable
{
    private static readonly Texture s_texture = new("dots", 2, 2, new byte[16]);

    private readonly HeadlessHost m_host = new();
    private readonly Camera m_camera = new SceneObject("camera").AddComponent<Camera>();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Renderers_are_drawn_by_layer_order_queue_distance_and_age()
    {
        Add("f", z: -1f);
        Add("e", z: -0.99999f);
        Add("h");
        Add("i");
        Add("j", order: 1);
        Add("d").Material = new Material(Shaders.Sprite) { RenderQueue = 2990 };
        Add("a", order: -5);
        // The layer outweighs the order, even one below the range of 16 bits.
        Add("k", layer: 1, order: -40000);
        Add("g", z: -0.5f);
        // Order -5 comes first. Within order 0 the lower render queue leads, then at z = 0 the
        // older h goes before i, then z falls from g to f. The 0.00001 between e and f is enough
        // to put e first, though f is older. Order 1 and layer 1 end the row.
        Assert.Equal("a d h i g e f j k", Draw());
    }

    [Fact]
    public void A_sorting_group_is_drawn_as_one_with_its_members_in_order()
    {
        SortingGroup outer = AddGroup("outer", order: 1);
        SortingGroup inner = AddGroup("inner", order: 5, outer.Transform);
        Add("a");
        Add("d", order: 100, parent: outer.Transform);
        Add("c", order: 9, parent: inner.Transform);
        Add("b", order: -9, parent: inner.Transform);
        Add("e", order: 2);
        // Outer stands with its order 1 between a at 0 and e at 2, whatever its members' orders
        // are. Within it, inner at 5 comes before d at 100, and within inner b at -9 before c at
        // 9.
        Assert.Equal("a b c d e", Draw());

        inner.SortsAtRoot = true;
        // Inner now competes at the root with its own 5 and so comes after e at 2.
        Assert.Equal("a d e b c", Draw());
        inner.SortsAtRoot = false;
        outer.Enabled = false;
        // Without outer its members stand for themselves: e at 2, inner at 5, d at 100.
        Assert.Equal("a e b c d", Draw());
    }

    [Fact]
    public void Cameras_draw_their_layers_in_ascending_depth_and_only_what_they_see()
    {
        Camera over = new SceneObject("over").AddComponent<Camera>();
        over.Depth = 1f;
        over.CullingMask = ObjectLayers.Mask("Over");
        // The two masks share no layer, so nothing is drawn by both cameras.
        m_camera.CullingMask = ~over.CullingMask;
        Add("b").SceneObject.SetLayerRecursively(ObjectLayers.IndexOf("Over"));
        VisibilityProbe probe = Add("a").SceneObject.AddComponent<VisibilityProbe>();
        Add("c").Transform.Position = new Vector3(100f, 0f, 0f);
        Assert.Equal("a | b", Draw());

        probe.Transform.Position = new Vector3(0f, 6f, 0f);
        Assert.Equal("b", Draw());
        probe.Transform.Position = default;
        Draw();
        // No frame follows, so the last call has to come from the deactivation itself.
        probe.SceneObject.SetActive(false);
        Assert.Equal(["visible", "invisible", "visible", "invisible"], probe.Calls);
    }

    [Fact]
    public void Neighbours_that_look_the_same_to_the_device_are_one_draw()
    {
        Material tinted = new(Shaders.Sprite);
        tinted.Set(ShaderProperty.Color, new Color(2f, 1f, 1f));
        tinted.Set(ShaderProperty.HasAdditionalTransform, 1f);
        Material plain = new(Shaders.Sprite);
        PropertyBlock faint = new();
        faint.Set(ShaderProperty.AlphaMultiplier, 0.5f);
        Material additive = new(Shaders.Sprite);
        additive.Set(ShaderProperty.BlendDestination, (float)BlendFactor.One);
        Material masked = new(Shaders.Sprite);
        masked.Set(ShaderProperty.StencilComparison, (float)StencilComparison.Equal);
        PropertyBlock wide = new();
        wide.Set(ShaderProperty.Id("_GlowWidth"), 0.1f);

        Add("a").Material = tinted;
        Add("b").Material = plain;
        Add("c").PropertyBlock = faint;
        Add("d").Material = additive;
        Add("e").Material = masked;
        Add("f").Sprite = new Sprite("other", new Texture("other", 1, 1, new byte[4]), new Rect(0f, 0f, 1f, 1f));
        Add("g").Material = new Material(Shaders.Glow);
        Add("h").Material = new Material(Shaders.Glow);
        SpriteRenderer last = Add("i");
        last.Material = new Material(Shaders.Glow);
        last.PropertyBlock = wide;
        Assert.Equal("\u00c2 b c | d | e | f | g h | i", Draw());
    }

    [Fact]
    public void A_piece_joins_an_earlier_draw_unless_it_lies_on_one_between()
    {
        Material glow = new(Shaders.Glow);
        (string, float, bool)[] pieces =
            [("a", 0f, false), ("b", 0f, true), ("c", 1f, false), ("d", 1f, true), ("e", 0f, false), ("f", 2f, false), ("g", 2f, true), ("h", 0f, true)];
        foreach ((string name, float x, bool glows) in pieces)
        {
            SpriteRenderer renderer = Add(name);
            renderer.Transform.Position = new Vector3(x, 0f, 0f);
            renderer.Material = glows ? glow : SpriteRenderer.DefaultMaterial;
        }

        // c at 1 and f at 2 don't touch b at 0, so they go back into the draw of a. e at 0 lies on
        // b, which is drawn after a, and needs a draw of its own. h lies on e in turn and can't
        // join b.
        Assert.Equal("a c f | b d g | e | h", Draw());
    }

    [Fact]
    public void A_warm_frame_allocates_nothing()
    {
        SortingGroup group = AddGroup("group", order: 0);
        SpriteRenderer[] renderers = new SpriteRenderer[200];
        for (int i = 0; i < renderers.Length; i++)
        {
            renderers[i] = Add("a", order: i % 7, parent: i % 3 == 0 ? group.Transform : null);
            renderers[i].Materials.Add(new Material(Shaders.Shadow));
            renderers[i].PropertyBlock = new PropertyBlock();
        }

        // The first frame may allocate, so it stays outside the measurement.
        Step(0f);
        Assert.Equal(0, Allocation.Of(() =>
        {
            for (int i = 1; i <= 10; i++)
                Step(i);
        }));

        void Step(float value)
        {
            foreach (SpriteRenderer renderer in renderers)
            {
                // Depths, colours and properties change in each step, so the frame before can't
                // simply be repeated.
                renderer.Transform.LocalPosition = new Vector3(0f, 0f, value * renderer.SortingOrder);
                renderer.Materials[1].Set(ShaderProperty.Color, value);
                renderer.PropertyBlock!.Set(ShaderProperty.AlphaMultiplier, value);
            }

            // Only the drawing is measured, not a whole step of the host.
            m_host.Host.Display.Draw();
        }
    }

    private static SpriteRenderer Add(string name, int layer = 0, int order = 0, float z = 0f, Transform? parent = null)
    {
        SpriteRenderer renderer = new SceneObject(name, parent).AddComponent<SpriteRenderer>();
        renderer.Sprite = new Sprite(name, s_texture, new Rect(0f, 0f, 2f, 2f));
        renderer.SortingLayer = layer;
        renderer.SortingOrder = order;
        renderer.Transform.LocalPosition = new Vector3(0f, 0f, z);
        // The colour tells which renderer a vertex came from.
        renderer.Color = new Color(name[0], 0f, 0f);
        return renderer;
    }

    private static SortingGroup AddGroup(string name, int order, Transform? parent = null) =>
        new SceneObject(name, parent).AddComponent<SortingGroup>(g => g.SortingOrder = order);

    /// <summary>The names of the drawn objects in their order, with "|" between draws.</summary>
    private string Draw()
    {
        m_host.Step();
        List<string> draws = [];
        foreach ((_, DrawList list) in ((RecordingDevice)m_host.Host.Display.Device).Passes)
        {
            foreach (DrawCall call in list.Calls)
            {
                List<char> names = [];
                // A quad has six indices, and the first leads to a vertex whose red is the code of
                // the letter.
                for (int i = 0; i < call.IndexCount; i += 6)
                    names.Add((char)list.Vertices[list.Indices[call.FirstIndex + i]].Color.R);
                draws.Add(string.Join(' ', names));
            }
        }

        return string.Join(" | ", draws);
    }

    private sealed class VisibilityProbe : Component
    {
        public List<string> Calls { get; } = [];

        protected override void OnBecameVisible() => Calls.Add("visible");

        protected override void OnBecameInvisible() => Calls.Add("invisible");
    }
}
