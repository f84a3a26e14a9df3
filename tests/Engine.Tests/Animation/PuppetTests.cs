/*
 * Steps a headless host and reads back what a puppet and its parts draw. The red channel serves as
 * a label: each part gets its own red, and Draw returns the reds in drawing order. The host field
 * is created before a test body makes scene objects, and Dispose ends it after each test.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Animation;

public sealed class PuppetTests : IDisposable
{
    private static readonly Texture s_texture = new("dots", 2, 2, new byte[16]);

    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Parts_are_one_picture_in_the_order_of_the_puppet()
    {
        new SceneObject("camera").AddComponent<Camera>();
        Puppet puppet = new SceneObject("puppet").AddComponent<Puppet>(p => p.Color = new Color(0.5f, 1f, 1f));
        PuppetPart body = AddPart(puppet.Transform, red: 2f, order: 1);
        PuppetPart hand = AddPart(body.Transform, red: 4f, order: 2);
        AddPart(hand.Transform, red: 6f, order: 0);
        hand.Transform.LocalPosition = new Vector3(3f, 0f, 0f);

        // The puppet's red 0.5 multiplies the parts' 2, 4 and 6 to 1, 2 and 3. Orders 1, 2 and 0
        // then put the deepest bone first.
        Assert.Equal([3f, 1f, 2f], Draw());
        // The hand sits at 3 and its sprite of 2 units reaches 1 further.
        Assert.Equal(4f, puppet.LocalBounds.Max.X);
        // Only this component goes off; the part on the child bone is still drawn.
        hand.Enabled = false;
        Assert.Equal([3f, 1f], Draw());
        puppet.Enabled = false;
        Assert.Empty(Draw());
    }

    private static PuppetPart AddPart(Transform bone, float red, int order) =>
        new SceneObject("bone", bone).AddComponent<PuppetPart>(p =>
        {
            p.Sprite = new Sprite("dot", s_texture, new Rect(0f, 0f, 2f, 2f), pixelsPerUnit: 1f);
            p.Color = new Color(red, 1f, 1f);
            p.Order = order;
        });

    /// <summary>The red of the drawn sprites in their order.</summary>
    private float[] Draw()
    {
        m_host.Step();
        DrawList list = ((RecordingDevice)m_host.Host.Display.Device).Passes.Single().List;
        // Six indices make one sprite, so the first of each six leads to a vertex with its colour.
        // Single also demands exactly one pass, even when nothing is drawn.
        return [.. list.Indices.ToArray().Chunk(6).Select(i => list.Vertices[i[0]].Color.R)];
    }
}
