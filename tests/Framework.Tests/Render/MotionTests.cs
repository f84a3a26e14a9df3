/*
 * Tests what movement does to a picture: the matrix that stretches a sprite along its motion, the
 * component that feeds the matrix from velocity or added energy, and the trail left behind a
 * moving object. The tests move objects a little before each host step, because speed and trail
 * points come from the change between frames. Results are read back from the renderer's transform
 * or from the recorded draw list.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Render;

public sealed class MotionTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Theory]
    [InlineData(0.0005f, 0f, "1 0 0 1 0 0")]
    [InlineData(0.5f, 0f, "1.5 0 0 0.784 -0.05 0")]
    [InlineData(0f, -0.5f, "0.784 0 0 1.5 0 0.1")]
    [InlineData(0.3f, 0.3f, "1 0.424 0.424 1 -0.03 -0.06")]
    public void Motion_stretches_along_its_way_and_lags_behind(float x, float y, string shape)
    {
        // For motion (0.5, 0) the length becomes 1 + 0.5 = 1.5, the width 1.5 to the power of
        // -0.6, about 0.784, and the shift -0.5 * 0.1 = -0.05, against the motion.
        Matrix4x4 m = TransformUtility.ConstructSkewedStretchAndSquashMatrix(new Vector3(x, y, 0f), 0.6f, new Vector2(0.1f, 0.2f));
        // Adding 0f turns a negative zero into a plain one, which would otherwise print as -0.
        Assert.Equal(shape, string.Join(' ', new[] { m.M11, m.M12, m.M21, m.M22, m.M41, m.M42 }.Select(v => MathF.Round(v, 3) + 0f)));
    }

    [Fact]
    public void A_debug_energy_shows_its_shape_without_motion()
    {
        SpriteMeshRenderer renderer = new SceneObject("sprite").AddComponent<SpriteMeshRenderer>();
        renderer.SceneObject.AddComponent<SquashAndStretch>(s =>
        {
            s.DebugEnergy = true;
            s.DebugAngle = 90f;
            s.DebugMagnitude = 0.5f;
        });
        m_host.Step(3);

        Assert.Equal(1.5f, renderer.AdditionalTransform.M22, 0.001f);
    }

    [Fact]
    public void A_sprite_bends_while_it_moves_springs_back_and_rests()
    {
        SceneObject node = new("sprite");
        SpriteMeshRenderer renderer = node.AddComponent<SpriteMeshRenderer>();
        SquashAndStretch squash = node.AddComponent<SquashAndStretch>();
        // A jump before the first frame must not count as motion, so the shape is still the
        // identity after two steps.
        node.Transform.Position = new Vector3(100f, 0f, 0f);
        m_host.Step(2);
        Assert.Equal(Matrix4x4.Identity, renderer.AdditionalTransform);

        Fall(20);
        Matrix4x4 shape = renderer.AdditionalTransform;
        // Falling makes the sprite narrower and taller and shifts it upwards, behind its motion;
        // the depth and the homogeneous entry must stay exactly 1.
        Assert.True(shape is { M11: < 0.95f, M22: > 1.1f and <= 3f, M42: > 0.01f, M33: 1f, M44: 1f }, $"{shape}");
        m_host.Step(900);
        // Once at rest the renderer is no longer written to, so its version stands still and idle
        // sprites cost no rebuilds.
        int version = renderer.Version;
        Assert.True(renderer.AdditionalTransform.Approximately(Matrix4x4.Identity, 0.001f));
        m_host.Step(10);
        Assert.Equal(version, renderer.Version);

        squash.UseVelocity = false;
        Fall(20);
        Assert.Equal(version, renderer.Version);
        // Energy added by hand still bends the sprite after velocity has been switched off as a
        // source.
        squash.AddEnergy(new Vector3(10f, 0f, 0f));
        m_host.Step(5);
        Assert.True(renderer.AdditionalTransform.M11 > 1.05f);

        void Fall(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                node.Transform.Position -= new Vector3(0f, 0.2f, 0f);
                m_host.Step();
            }
        }
    }

    [Theory]
    [InlineData(TrailEmitterUVMode.Static, "0 1 2 3", "1 2 3 4")]
    [InlineData(TrailEmitterUVMode.AnchorTail, "0 1 2 3", "0 1 2 3")]
    [InlineData(TrailEmitterUVMode.AnchorHead, "-3 -2 -1 0", "-3 -2 -1 0")]
    public void A_trail_follows_and_its_end_fades(TrailEmitterUVMode mode, string first, string second)
    {
        new SceneObject("camera").AddComponent<Camera>();
        TrailEmitter trail = new SceneObject("trail").AddComponent<TrailEmitter>(t =>
        {
            t.Material = new Material(Shaders.Trail);
            t.UVMode = mode;
            t.ApplyProjectionFix = false;
            // With frames of a sixtieth of a second a point lives 3.5 frames, so the newest four
            // remain; the half keeps the limit away from rounding errors.
            t.Life = 3.5f / 60f;
            t.Width = 0.5f;
        });
        Move(4);
        Assert.Equal(first, Draw());
        Move(1);
        Assert.Equal(second, Draw());
        trail.Emitting = false;
        Move(4);
        Assert.Equal("", Draw());

        void Move(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                trail.Transform.Position += Vector3.UnitX;
                m_host.Step();
            }
        }

        // Keeps the even vertices on the edge at half the width, 0.25, so one U per trail point
        // remains, from tail to head.
        string Draw() => string.Join(' ', ((RecordingDevice)m_host.Host.Display.Device).Passes.Single().List.Vertices.ToArray()
            .Where((v, i) => i % 2 == 0 && v.Position.Y == 0.25f).Select(v => MathF.Round(v.Uv.X, 3) + 0f));
    }
}
