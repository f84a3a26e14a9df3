/*
 * Guards the cost and the results of drawing sprites as meshes: how often a renderer rebuilds, how
 * many draw calls go out, when meshes are shared and how materials are lent. Tests write
 * properties, step the host and then look at the renderer's version, mesh or material, or at the
 * draw list of the recording device. Most changes take effect in the next step, so a check made
 * straight after a write would often see the old state.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Framework.Tests.Render;

public sealed class SpriteMeshRendererTests : IDisposable
{
    private static readonly Texture s_texture = new("texture", 64, 64, new byte[64 * 64 * 4]);
    private static readonly Sprite s_plain = new("plain", s_texture, new Rect(0f, 0f, 32f, 32f), 32f);
    /// <summary>
    /// Lies beside the plain sprite in the same texture, which lets both go into one draw call. Its
    /// border of 8 pixels is a quarter unit wide.
    /// </summary>
    private static readonly Sprite s_bordered = new("bordered", s_texture, new Rect(32f, 0f, 32f, 32f), 32f, border: new Vector4(8f));

    private readonly HeadlessHost m_host = new();

    /// <summary>
    /// Without a camera nothing would be drawn. Field initialisers run before the constructor body,
    /// so the host already exists here.
    /// </summary>
    public SpriteMeshRendererTests() => new SceneObject("camera").AddComponent<Camera>();

    public void Dispose() => m_host.Dispose();

    /// <summary>
    /// The number is how far the version may rise. A sprite write costs 2, for mesh and material,
    /// even with the same value; a colour change of 0.0005 is ignored, while 0.002 counts.
    /// </summary>
    public static TheoryData<Action<SpriteMeshRenderer>, int> Writes => new()
    {
        { r => r.Sprite = r.Sprite, 2 },
        { r => r.Color = new Color(1f, 1f, 0.9995f), 0 },
        { r => r.Color = new Color(1f, 1f, 0.998f), 1 },
        { r => r.DrawMode = r.DrawMode, 0 },
        { Slice, 1 },
        { r => r.SetMaskMode(MaskMode.None, MaskChannel._1), 0 },
        { r => r.MaskChannel = MaskChannel._1, 1 },
        { r => (r.SortingOrder, r.SortingLayer) = (3, 2), 0 },
        { ChangeLook, 1 },
    };

    [Theory]
    [MemberData(nameof(Writes))]
    public void Writes_of_a_frame_cost_at_most_one_rebuild_of_mesh_and_material(Action<SpriteMeshRenderer> write, int rebuilds)
    {
        SpriteMeshRenderer renderer = Add(s_plain);
        // Lets the first build finish, so that the version taken next is a settled starting point.
        m_host.Step();
        int version = renderer.Version;
        write(renderer);
        // Writing twice shows that changes within a frame are gathered: a rebuild per write would
        // double the count.
        write(renderer);
        m_host.Step(3);
        Assert.Equal(version + rebuilds, renderer.Version);
    }

    [Fact]
    public void Hundreds_of_sprites_go_out_in_one_draw_and_moving_ones_allocate_nothing()
    {
        SpriteMeshRenderer[] renderers = [.. Enumerable.Range(0, 300).Select(i => Add(i % 2 == 0 ? s_plain : s_bordered))];
        foreach (SpriteMeshRenderer renderer in renderers.Where((_, i) => i % 3 == 0))
            (renderer.DrawMode, renderer.UsageHints) = (SpriteDrawMode.Sliced, SpriteMeshRendererUsageHints.DynamicSize);
        int frame = 0;
        // Two frames run unmeasured, so that first-time setup is not counted as an allocation.
        Step();
        Step();
        Assert.Equal(0, Allocation.Of(() =>
        {
            for (int i = 0; i < 10; i++)
                Step();
        }));
        Assert.Single(((RecordingDevice)m_host.Host.Display.Device).Passes.Single().List.Calls.ToArray());

        void Step()
        {
            // The growing number gives each renderer a new place, colour, size and transform per
            // frame; equal values could be skipped and the measurement would prove little.
            frame++;
            for (int i = 0; i < renderers.Length; i++)
            {
                renderers[i].Transform.LocalPosition = new Vector3(frame * 0.01f, i * 0.01f, 0f);
                renderers[i].Color = new Color(1f, 1f, frame * 0.01f);
                renderers[i].Size = new Vector2(1f + (frame * 0.01f));
                renderers[i].AdditionalTransform = Matrix4x4.CreateScale(1f + (frame * 0.01f));
            }

            m_host.Host.Step();
        }
    }

    [Fact]
    public void Masked_sprites_among_others_take_one_draw_of_their_own()
    {
        for (int i = 0; i < 10; i++)
            Add(s_plain).SetMaskMode(i % 2 == 0 ? MaskMode.VisibleInsideMask : MaskMode.None, MaskChannel._1);
        m_host.Step(2);
        // Masked and unmasked sprites alternate, yet each kind is gathered into a single draw.
        Assert.Equal(2, ((RecordingDevice)m_host.Host.Display.Device).Passes.Single().List.Calls.Length);
    }

    [Fact]
    public void Meshes_are_shared_unless_a_size_is_one_renderers_own()
    {
        SpriteMeshRenderer a = Add(s_bordered);
        SpriteMeshRenderer b = Add(s_bordered);
        Mesh simple = a.RenderedMesh!;
        Assert.Same(simple, b.RenderedMesh);

        a.DrawMode = b.DrawMode = SpriteDrawMode.Sliced;
        a.Size = b.Size = new Vector2(4f, 2f);
        m_host.Step();
        Mesh own = a.RenderedMesh!;
        // Sliced renderers have a mesh each by default, even at equal size. With MultipleInstances
        // they share one, and the mesh they owned before is destroyed.
        Assert.NotSame(own, b.RenderedMesh);
        Assert.Equal(new Vector3(4f, 2f, 0f), own.Bounds.Size);

        a.UsageHints = b.UsageHints = SpriteMeshRendererUsageHints.MultipleInstances;
        m_host.Step();
        Assert.Same(a.RenderedMesh, b.RenderedMesh);
        Assert.True(own.IsDestroyed);

        // Tiling has no layout of its own.
        Mesh shared = a.RenderedMesh!;
        a.DrawMode = SpriteDrawMode.Tiled;
        a.Size = new Vector2(9f);
        m_host.Step();
        Assert.Same(shared, a.RenderedMesh);
        // 32 pixels at 32 per unit give a mesh of 1 x 1: the size of 9 has no effect in this mode.
        a.Sprite = s_plain;
        m_host.Step();
        Assert.Equal(new Vector3(1f, 1f, 0f), a.RenderedMesh!.Bounds.Size);
    }

    [Fact]
    public void A_nine_slice_keeps_its_borders_until_they_no_longer_fit()
    {
        Sprite sprite = new("sprite", s_texture, new Rect(0f, 0f, 32f, 32f), 100f, border: new Vector4(10f, 0f, 10f, 0f));
        // The borders are 10 pixels at 100 per unit, so 0.1 wide. At width 0.2 they just meet in
        // the middle; at 0.1 they shrink to 0.05 each instead of overlapping.
        Assert.Equal([-0.5f, -0.4f, 0.4f, 0.5f], ColumnsAt(1f));
        Assert.Equal([-0.1f, 0f, 0f, 0.1f], ColumnsAt(0.2f));
        Assert.Equal([-0.05f, 0f, 0f, 0.05f], ColumnsAt(0.1f));
        Assert.Same(SpriteMeshUtility.EmptyMesh, SpriteMeshUtility.GetSharedSlicedMesh(sprite, new Vector2(0.00005f, 2f)));

        // Each subdivision splits a triangle into four: 2 * 4 * 4 = 32 triangles, hence 96
        // indices.
        Mesh mesh = SpriteMeshUtility.GenerateSimpleMesh(sprite, 2);
        Assert.Equal((34, 96), (mesh.Vertices.Count, mesh.Indices.Count));

        float[] ColumnsAt(float width) =>
            [.. SpriteMeshUtility.GenerateSlicedMesh(sprite, new Vector2(width, 1f)).Vertices.Take(4).Select(v => MathF.Round(v.Position.X, 5))];
    }

    [Fact]
    public void Materials_are_lent_while_the_renderer_is_enabled()
    {
        SpriteMeshRenderer renderer = Add(s_plain);
        Material plain = renderer.RenderedMaterial!;
        Material template = new(Shaders.AdditiveBrightness);
        template.Set(ShaderProperty.AlphaMultiplier, 0.5f);
        renderer.TemplateMaterial = template;
        m_host.Step();
        Assert.Equal((Shaders.AdditiveBrightness, 0.5f), (renderer.RenderedMaterial!.Shader, renderer.RenderedMaterial.GetFloat(ShaderProperty.AlphaMultiplier)));
        // The material given up for the template's copy is lent to the next renderer with the
        // default look.
        Assert.Same(plain, Add(s_plain).RenderedMaterial);

        Material copy = renderer.RenderedMaterial;
        renderer.Enabled = false;
        Assert.Null(renderer.RenderedMaterial);
        renderer.Enabled = true;
        Assert.Same(copy, renderer.RenderedMaterial);

        Material own = new(Shaders.Sprite);
        // An override is used as it is, not copied, and the renderer writes its texture and colour
        // into it, so the caller's material changes.
        renderer.OverrideMaterial = own;
        renderer.Color = Color.Black;
        m_host.Step();
        Assert.Same(own, renderer.RenderedMaterial);
        Assert.Equal((s_texture, Color.Black), (own.GetTexture(ShaderProperty.MainTexture), own.GetColor(ShaderProperty.Color)));
    }

    private static void Slice(SpriteMeshRenderer renderer)
    {
        renderer.DrawMode = SpriteDrawMode.Sliced;
        renderer.Size = new Vector2(3f);
        renderer.MeshSubdivisions = 1;
    }

    private static void ChangeLook(SpriteMeshRenderer renderer)
    {
        renderer.Color = Color.Black;
        renderer.BlendType = BlendType.Additive;
        renderer.AdditionalTransform = default;
    }

    private static SpriteMeshRenderer Add(Sprite sprite) =>
        new SceneObject("sprite").AddComponent<SpriteMeshRenderer>(r => r.Sprite = sprite);
}
