/*
 * Checks components that animate or set up a scene object by themselves, and the builders of
 * procedural meshes. Most tests add a component to the one shared object, run frames of fixed
 * length through Step, and compare the transform or the animator with the value due at that time.
 * The mesh test needs no frames and compares vertex and index counts and a few positions.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class AnimationComponentTests : IDisposable
{
    /// <summary>
    /// Frame counts below turn into time with this: 5 frames are 0.25 s, just past a duration of
    /// 0.2 s.
    /// </summary>
    private const double FrameSeconds = 0.05;

    private readonly HeadlessHost m_host = new();
    private readonly SceneObject m_object = new("thing");

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_ticking_hand_finishes_its_step_when_it_is_switched_off()
    {
        RotateIndefinitelyTick hand = m_object.AddComponent<RotateIndefinitelyTick>();
        Step(9);
        Assert.Equal(90f, m_object.Transform.EulerAngles.Z, 0.01f);
        Step(14);
        // After 23 frames, or 1.15 s, the hand is somewhere within its second step; the range
        // leaves the exact angle open.
        Assert.InRange(m_object.Transform.EulerAngles.Z, 90.1f, 179.9f);
        hand.Enabled = false;
        Step(50);
        // Switched off, the hand still ends the step it has begun, at 180, and the many frames
        // show that no third one follows.
        Assert.Equal(180f, m_object.Transform.EulerAngles.Z, 0.01f);
    }

    [Fact]
    public void A_position_animation_plays_both_ways_and_stops_where_it_is()
    {
        int designed = 0;
        JTPositionAnimation animation = m_object.AddComponent<JTPositionAnimation>(a =>
        {
            a.StartPosition = Vector3.UnitX;
            a.EndPosition = Vector3.UnitY;
            a.Duration = 0.2f;
            a.OnCompleted.Add(() => designed += 100);
        });
        // The start position applies as soon as the component is added, before any frame.
        Assert.Equal(Vector3.UnitX, m_object.Transform.LocalPosition);
        Step(5);
        Assert.Equal(Vector3.UnitY, m_object.Transform.LocalPosition);
        // The play that begins by itself raises no completion, or the listener would have left 100
        // here.
        Assert.Equal(0, designed);

        // Without removing the first listener a completion would count 101 instead of 1.
        animation.OnCompleted.RemoveAllListeners();
        animation.OnCompleted.Bind(() => designed++);
        animation.Animate(forward: false);
        // Playing backwards begins at the end position, so the object must not jump.
        Assert.Equal(Vector3.UnitY, m_object.Transform.LocalPosition);
        Step(5);
        Assert.Equal(Vector3.UnitX, m_object.Transform.LocalPosition);
        Assert.Equal(1, designed);

        animation.AnimateForward();
        Step(2);
        animation.Enabled = false;
        Step(5);
        // Two frames are 0.1 s of 0.2 s, and switching off leaves the object halfway, neither at
        // the end nor back at the start.
        Near.Equal(new Vector3(0.5f, 0.5f, 0f), m_object.Transform.LocalPosition);
    }

    [Fact]
    public void An_animator_gets_its_parameters_each_time_it_is_shown()
    {
        string folder = Directory.CreateDirectory(Path.Combine(m_host.Platform.DataFolder, AnimationFiles.Folder)).FullName;
        // The controller has a parameter of each type, and its only way from Idle to Knocked is
        // the trigger.
        File.WriteAllText(Path.Combine(folder, "door" + AnimationFiles.ControllerExtension), """
            {
              "parameters": { "size": "int", "speed": "float", "open": "bool", "knock": "trigger" },
              "layers": [{ "states": { "Idle": { "next": [{ "to": "Knocked", "if": "knock" }] }, "Knocked": {} } }]
            }
            """);
        AssetStore assets = new(m_host.Platform.DataFolder);
        // The store has to know the animation file types before the controller is asked for.
        AnimationFiles.Register(assets);
        Animator animator = m_object.AddComponent<Animator>(a => a.Controller = assets.Get<AnimatorController>("door"));
        AnimatorParameterSetter setter = m_object.AddComponent<AnimatorParameterSetter>(s =>
        {
            s.Animator = animator;
            s.Parameters =
            [
                new(AnimatorParameterSetter.AnimatorParameterType.Integer, "size", IntValue: 3),
                new(AnimatorParameterSetter.AnimatorParameterType.Float, "speed", FloatValue: 0.5f),
                new(AnimatorParameterSetter.AnimatorParameterType.Boolean, "open", BoolValue: true),
                new(AnimatorParameterSetter.AnimatorParameterType.Trigger, "knock"),
            ];
        });
        Step();
        // Reaching Knocked within one frame proves that the trigger was set, as a trigger has no
        // value to read back.
        Assert.Equal(AnimatorHash.Of("Knocked"), animator.GetState().Hash);
        Assert.Equal((3, 0.5f, true), (animator.GetInt(AnimatorHash.Of("size")), animator.GetFloat(AnimatorHash.Of("speed")), animator.GetBool(AnimatorHash.Of("open"))));

        animator.SetInt(AnimatorHash.Of("size"), 4);
        // Switching the setter off and on must overwrite the 4 with its own 3 at once, without a
        // frame.
        setter.Enabled = false;
        setter.Enabled = true;
        Assert.Equal(3, animator.GetInt(AnimatorHash.Of("size")));
    }

    [Fact]
    public void Meshes_are_built_from_their_settings()
    {
        Helix2DBuilder helix = new();
        Engine.Graphics.Mesh mesh = helix.Build();
        // Three strips of 128 quads: each strip has 129 pairs of vertices, one more than its
        // quads, and six indices to a quad.
        Assert.Equal(("Procedural Mesh - Helix2 D", 3 * 129 * 2, 3 * 128 * 6), (mesh.Name, mesh.Vertices.Count, mesh.Indices.Count));
        // Building again returns the same mesh, cleared first, or the vertex count would double.
        Assert.Same(mesh, helix.Build());
        Assert.Equal(3 * 129 * 2, mesh.Vertices.Count);
        Assert.Equal(3 * 33 * 2, new HelixBuilder().Build().Vertices.Count);

        Engine.Graphics.Mesh ring = new RadialUvCircleBuilder().Build();
        // There are 65 spokes of 6 vertices with 64 * 5 quads between them. The last spoke repeats
        // the place of the first, so the final vertex lies on the x axis again, at the outer
        // radius of 0.5.
        Assert.Equal((65 * 6, 64 * 5 * 6), (ring.Vertices.Count, ring.Indices.Count));
        Assert.Equal(ring.Vertices.Count - 1, ring.Indices.Max());
        Near.Equal(new Vector3(0.5f, 0f, 0f), ring.Vertices[^1].Position);

        using UList<Vector3> line = new([default, new Vector3(2f, 0f, 0f)], Allocator.Persistent);
        Engine.Graphics.Mesh band = BasicLineMeshGenerator.Generate(line, 0.5f);
        // The 0.5 is the reach to either side of the line, not the full width. The first quad also
        // begins 0.5 before the line and stops 0.5 before its end; the other four vertices follow
        // it.
        Assert.Equal(
            [new Vector3(-0.5f, -0.5f, 0f), new Vector3(-0.5f, 0.5f, 0f), new Vector3(1.5f, -0.5f, 0f), new Vector3(1.5f, 0.5f, 0f)],
            band.Vertices.Take(4).Select(v => v.Position));
        Assert.Equal(8, band.Vertices.Count);
    }

    private void Step(int frames = 1) => m_host.Step(frames, FrameSeconds);
}
