/*
 * Checks how shaders are made ready before they are needed, and how the frame rate follows the
 * display. Runtime tracking notes what is drawn and puts it as text on the clipboard; a collection
 * parses that text, draws its entries once to warm them up and can be compared with another. The
 * last test warms up real content through a camera's off-screen target.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Framework.Tests.Render;

public sealed class PipelineTests : IDisposable
{
    private static readonly Sprite s_sprite = new("sprite", Texture.White, new Rect(0f, 0f, 1f, 1f));

    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void What_is_drawn_is_collected_and_prepared_elsewhere()
    {
        new SceneObject("camera").AddComponent<Camera>();
        Add("early", Shaders.Sprite);
        Add("same", Shaders.Sprite);
        // Being inactive it is not drawn, so tracking misses it; it turns up only after
        // ProbeScene.
        new SceneObject("hidden", isActive: false).AddComponent<MeshRenderer>(r => r.Material = new Material(Shaders.Ring));
        PipelineDescriptorCollection.BeginRuntimeTracking();
        m_host.Step(2);
        Add("late", Shaders.Glow);
        m_host.Step(3);
        PipelineDescriptorCollection.EndRuntimeTracking();

        PipelineDescriptorCollection copy = new();
        // An unknown shader name is logged and does not stop the test from parsing the proper text
        // next.
        copy.Parse(m_host.Platform.ClipboardText.Replace("Sprite", "Missing"));
        Assert.Equal("Shader Missing not found.", Assert.Single(m_host.TakeErrors()).Message);
        copy.Parse(m_host.Platform.ClipboardText);
        copy.Parse("");
        // "same" is missing because it shares its shader with "early", and an entry keeps the name
        // of the first source.
        Assert.Equal([("early", Shaders.Sprite), ("late", Shaders.Glow)], copy.AutoCollectedDescriptors.Select(pd => (pd.Source, pd.Shader)));
        Assert.All(copy.AutoCollectedDescriptors, pd => Assert.Equal(VertexLayout.Common, pd.VertexLayout));

        RecordingDevice device = (RecordingDevice)m_host.Host.Display.Device;
        device.BeginFrame(1, 1);
        copy.WarmUp();
        Assert.Equal([Shaders.Sprite, Shaders.Glow], device.Passes.Select(p => p.List.Calls[0].Shader));

        copy.ProbeScene();
        // Clears earlier messages so that the log holds just the comparison's count and the names
        // after it.
        m_host.Log.Clear();
        copy.Compare(new PipelineDescriptorCollection());
        Assert.Equal(["Found 3 differences.", "early", "hidden", "late"], m_host.Log.Select(e => e.Message));

        // Ending without a running tracking logs an error instead of throwing.
        PipelineDescriptorCollection.EndRuntimeTracking();
        Assert.Single(m_host.TakeErrors());
    }

    [Theory]
    [InlineData(60f, 60.0)]
    [InlineData(119f, 119.0)]
    [InlineData(144f, 72.0)]
    [InlineData(0f, 60.0)]
    public void Frames_follow_the_display(float refreshRate, double frameRate)
    {
        // A value that must be overwritten: 144 Hz is halved to 72, 119 is kept, and a rate of 0
        // gives 60.
        m_host.Host.Clock.TargetFrameRate = 30;
        RenderingUtility.UpdateTargetFrameRate();
        Assert.Equal(frameRate, FramePacer.FrameRate(refreshRate, m_host.Host.Clock.TargetFrameRate));
    }

    [Fact]
    public void Content_is_drawn_once_where_nobody_sees_it()
    {
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        SceneObject content = Add("content", Shaders.Glow).SceneObject;
        content.SetActive(false);
        ShaderWarmUpRenderer warmUp = new SceneObject("warm-up").AddComponent<ShaderWarmUpRenderer>(w =>
        {
            w.Camera = camera;
            w.ContentRoot = content;
            w.IsNeeded = true;
        });
        m_host.Step(6);
        // Frame 6 falls inside the warm-up and frame 12 after it. By then the camera must have
        // lost its target, or it would go on drawing there instead of to the display.
        Assert.True(content.ActiveSelf && camera.Target is not null);
        m_host.Step(6);
        Assert.True(!warmUp.Exists() && camera.Target is null);
    }

    private static SpriteMeshRenderer Add(string name, Shader shader) =>
        new SceneObject(name).AddComponent<SpriteMeshRenderer>(r => (r.Sprite, r.TemplateMaterial) = (s_sprite, new Material(shader)));
}
