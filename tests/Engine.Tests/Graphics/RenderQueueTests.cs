using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Graphics;

public sealed class RenderQueueTests : IDisposable
{
    private static readonly Texture s_texture = new("dots", 2, 2, new byte[16]);

    private readonly HeadlessHost m_host = new();

    public RenderQueueTests() => new SceneObject("camera").AddComponent<Camera>();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Renderers_are_drawn_by_layer_order_queue_distance_and_age()
    {
        Material early = new(Shaders.Sprite) { RenderQueue = 2990 };
        Add("f", z: -1f);
        Add("e", z: -0.99999f);
        Add("h");
        Add("i");
        Add("j", order: 1);
        Add("d").Material = early;
        Add("a", order: -5);
        Add("k", layer: 1, order: -40000);
        Add("g").Transform.Position = new Vector3(0f, 0f, -0.5f);
        Assert.Equal("a d h i g e f j k", Draw());
    }

    private SpriteRenderer Add(string name, int layer = 0, int order = 0, float z = 0f, Transform? parent = null)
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
                for (int i = 0; i < call.IndexCount; i += 6)
                    names.Add((char)list.Vertices[list.Indices[call.FirstIndex + i]].Color.R);
                draws.Add(string.Join(' ', names));
            }
        }

        return string.Join(" | ", draws);
    }
}
