/*
 * Checks TextAnimation by reading the vertices it leaves in the mesh of a WorldText. The
 * constructor makes one text in a block font, Add puts an animation on it, and Heights turns the
 * quads into a short string to compare.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Tests.Text;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Render;

namespace Tallbrook.Framework.Tests.Render;

public sealed class TextAnimationTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly WorldText m_text;

    public TextAnimationTests()
    {
        new SceneObject("camera").AddComponent<Camera>(c => c.OrthographicSize = 100f);
        m_text = new SceneObject("text").AddComponent<WorldText>(t =>
        {
            t.Layout.Font = BlockFont.Create();
            t.FontSize = 10f;
            t.Text = "<b>1 2</b>";
        });
    }

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Characters_grow_one_after_the_other()
    {
        int completed = 0;
        TextAnimation animation = Add(new TextAnimationPreset { CharDuration = 0.2f, DelayPerChar = 0.1f }, a => a.OnCompleted.Add(() => completed++));

        // What hasn't begun is drawn in full.
        Assert.Equal("7 7", Heights());
        m_host.Step(2, 0.05);
        // At 0.1 s the first character is halfway through its 0.2 s. The second is due to begin
        // just now and still has its full height.
        Assert.Equal("3.5 7", Heights());
        m_host.Step(1, 0.05);
        // Changing the text must not restart the animation: the time goes on from 0.15 s. At 0.2 s
        // the 2 is half grown, so the space before it has added no delay of its own.
        m_text.Text = "1 23";
        m_host.Step(1, 0.05);
        Assert.Equal("7 3.5 7", Heights());

        // The tags count for the length, but not as characters.
        m_host.Step(20, 0.05);
        Assert.Equal(("7 7 7", 1), (Heights(), completed));
        // The text is "1 23" by now, and its four characters, space included, give 0.2 + 4 * 0.1 =
        // 0.6 s. The time stops there though 1.2 s have passed.
        Assert.Equal(0.2f + (0.1f * 4), animation.Time, 0.001f);
    }

    [Theory]
    [InlineData(0f, "0 0 1")]
    [InlineData(1f, "-3 0 0.5")]
    [InlineData(2f, "0 -6 0.5")]
    public void The_weight_multiplies_motion_but_not_colour(float weight, string pose)
    {
        TextAnimationPreset preset = new()
        {
            PositionYCurve = Curve.Constant(3f),
            RotationCurve = Curve.Constant(90f),
            ScaleCurve = Curve.Constant(1f),
            ColorGradient = Gradient.Constant(new Color(0.5f, 1f, 1f)),
        };
        m_text.Rebuild();
        // Opposite corners add up to twice the centre of the quad, which neither turning nor
        // scaling about it would move. The sum is a copy, taken before the animation touches the
        // vertices.
        Vector3 place = m_text.Layout.Mesh.Vertices[0].Position + m_text.Layout.Mesh.Vertices[2].Position;
        Add(preset, a => a.Weight = weight);
        ReadOnlySpan<Vertex> quad = m_text.Layout.Mesh.Vertices;
        Vector3 way = (quad[0].Position + quad[2].Position - place) / 2f;
        // The offset turns with the character: weight 1 turns (0, 3) by 90 degrees to (-3, 0),
        // weight 2 turns (0, 6) by 180 to (0, -6). Adding 0f makes a negative zero print as 0.
        Assert.Equal(pose, $"{MathF.Round(way.X, 3) + 0f} {MathF.Round(way.Y, 3) + 0f} {quad[0].Color.R}");
    }

    private TextAnimation Add(TextAnimationPreset preset, Action<TextAnimation> setUp) =>
        new SceneObject("animation").AddComponent<TextAnimation>(a =>
        {
            a.Texts = [m_text];
            a.Preset = preset;
            setUp(a);
        });

    private string Heights()
    {
        ReadOnlySpan<Vertex> vertices = m_text.Layout.Mesh.Vertices;
        List<float> heights = [];
        // A visible character has four vertices, the second above the first. A space has no quad
        // and so no height in the list.
        for (int i = 0; i < vertices.Length; i += 4)
            heights.Add(MathF.Round(vertices[i + 1].Position.Y - vertices[i].Position.Y, 2));
        return string.Join(' ', heights);
    }
}
