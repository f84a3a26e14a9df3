/*
 * Checks the paths objects fly along and the shakes laid over them, from single evaluations up to
 * whole tweens on a ball. Tweens advance when the headless host is stepped, in frames of 0.05
 * seconds, and shake values are collected in a list through the context passed to the setter.
 * Tests that count unmanaged handles do so before creating anything and again a few frames after
 * the end, because memory is released when the tween ends.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class PathAndShakeTests : IDisposable
{
    private const double FrameSeconds = 0.05;

    private readonly HeadlessHost m_host = new();
    private readonly Transform m_ball = new SceneObject("ball").Transform;
    private readonly List<Vector4> m_values = [];

    /// <summary>What the manager allocates for itself is no leak.</summary>
    public PathAndShakeTests() => DI.Resolve<TweenManager>();

    public void Dispose() => m_host.Dispose();

    /// <summary>
    /// The stretches are 1 and 3 long. By distance, 0.5 is 2 of 4 units and lies 1 up the second
    /// stretch, at (1, 1); with equal shares it is the corner (1, 0). Times beyond the ends extend
    /// the outer stretches: 1.1 is 4.4 units, hence a Y of 3.4.
    /// </summary>
    [Theory]
    [InlineData(TweenPathDurationMode.DistanceBased, 0.5f, 1f, 1f)]
    [InlineData(TweenPathDurationMode.TreatEqual, 0.5f, 1f, 0f)]
    [InlineData(TweenPathDurationMode.DistanceBased, 1f, 1f, 3f)]
    [InlineData(TweenPathDurationMode.DistanceBased, 1.1f, 1f, 3.4f)]
    [InlineData(TweenPathDurationMode.DistanceBased, -0.1f, -0.4f, 0f)]
    public void A_path_is_shared_out_by_distance_or_by_stretches(TweenPathDurationMode mode, float t, float x, float y)
    {
        using UList<Vector3> points = new([default, new Vector3(1f, 0f, 0f), new Vector3(1f, 3f, 0f)], Allocator.Persistent);
        using TweenPathData path = new(points, mode);
        Near.Equal(new Vector3(x, y, 0f), path.Evaluate(t).ToVector3());
    }

    [Fact]
    public void A_path_without_length_stays_at_its_point()
    {
        using UList<Vector3> points = new([Vector3.One, Vector3.One, Vector3.One], Allocator.Persistent);
        using TweenPathData path = new(points, TweenPathDurationMode.DistanceBased);
        // The total length is zero here, so sharing out time by distance must not divide by it,
        // inside or outside the range 0 to 1.
        Assert.All([-0.5f, 0f, 0.5f, 1f, 2f], t => Near.Equal(Vector3.One, path.Evaluate(t).ToVector3()));
    }

    [Fact]
    public void Bent_paths_lean_to_the_right()
    {
        Vector3 end = new(2f, 0f, 0f);
        // Seen along the flight in +X, right is -Y. Index 1 is the bent middle point; with the
        // random direction switched off its side is fixed.
        Assert.Equal(new Vector3(1f, -1f, 0f), TweenPathUtility.GetBentPathArray(default, end, 1f, normalizeBend: false, randomizeCurveDirection: false)[1]);
        Assert.Equal(new Vector3(1f, -0.5f, 0f), TweenPathUtility.GetBentPathArray(default, end, 1f, normalizeBend: true, randomizeCurveDirection: false)[1]);
        // Equal ends give no direction to bend away from, so the middle point falls on them.
        Assert.Equal(end, TweenPathUtility.GetBentPathArray(end, end, 1f, normalizeBend: true, randomizeCurveDirection: true)[1]);
    }

    [Fact]
    public void An_object_flies_along_a_path_that_ends_with_the_tween()
    {
        int handles = UnmanagedMemory.GetHandleCount();
        TweenPathData path = TweenPathUtility.GetSampledBentPath(
            default, new Vector3(2f, 0f, 0f), 1f, normalizeBend: false, randomizeCurveDirection: false,
            TweenPathDurationMode.DistanceBased, SampleDistributionMode.TreatEqual);
        // The tween takes over the path, which is not disposed here; the handle count at the end
        // shows that it was released.
        m_ball.JTLocalPath(path, 0.5f);
        Step(5);
        // Ten frames make up the flight, so five reach the bend. The tolerance is wide because the
        // path consists of samples.
        Near.Equal(new Vector3(1f, -1f, 0f), m_ball.LocalPosition, 0.05f);
        Step(5);
        Near.Equal(new Vector3(2f, 0f, 0f), m_ball.LocalPosition, 0.01f);
        Step(2);
        Assert.Equal(handles, UnmanagedMemory.GetHandleCount());
    }

    [Fact]
    public void A_turning_flight_points_ahead()
    {
        m_ball.JTPathSimpleWithRotation(new SimpleTweenPathData([default, new Vector3(1f, 0f, 0f), new Vector3(2f, 0f, 0f)]), 1f, JTEase.Linear, 30f, 0f);
        Step();
        // The first frame turns the ball by 30 degrees, from 0 to 330. It settles at 270, that is
        // -90, where its up axis points along the flight in +X.
        Assert.Equal(330f, m_ball.EulerAngles.Z, 0.1f);
        Step(9);
        Assert.Equal(270f, m_ball.EulerAngles.Z, 0.1f);
        Near.Equal(new Vector3(1f, 0f, 0f), m_ball.Position);
    }

    [Fact]
    public void A_shake_visits_both_sides_and_comes_to_rest_with_its_strength()
    {
        TweenShakeUtility.JTShakeAround(
            new Vector4(5f, 5f, 0f, 0f), new Vector4(1f, 0f, 0f, 0f), 0.1f, 2f, JTEase.Linear, JTEase.LoopBackQuad, JTInterpolation.Lerp,
            new ContextParams(m_values), static (in cp, in _, _, current) => ((List<Vector4>)cp.Context1!).Add(current), 0f);
        Step(42);
        Assert.InRange(m_values.Count, 40, 41);
        // The strength is 1 on X and 0 on Y, so X stays within 5 ± 1 and Y must remain exactly 5.
        Assert.All(m_values, value => Assert.True(value.X is >= 4f and <= 6f && value.Y == 5f));
        Assert.Contains(m_values, value => value.X > 5.5f);
        Assert.Contains(m_values, value => value.X < 4.5f);
        // LoopBackQuad is 0 at its end, which brings the last value back to the centre.
        Assert.Equal(5f, m_values[^1].X, 0.001f);
    }

    [Fact]
    public void Shaken_objects_keep_what_others_do_to_them_and_free_their_memory()
    {
        int handles = UnmanagedMemory.GetHandleCount();
        m_ball.JTShakeLocalPosition(Vector3.One, 0.05f, 1f, JTEase.InBack, JTEase.LoopBackQuad, 0.5f);
        m_ball.JTShakeLocalRotation(new Vector3(10f, 20f, 30f), 0.05f, 1f, JTEase.Linear, JTEase.LoopBackQuad, 0.5f);
        // Half of the second has passed, where LoopBackQuad peaks at 1, so both offsets should
        // show.
        Step(10);
        Assert.NotEqual(default, m_ball.LocalPosition);
        Assert.NotEqual(Quaternion.Identity, m_ball.LocalRotation);
        // The shake must undo only its own offset: this 7 has to survive to the end.
        m_ball.LocalPosition += new Vector3(7f, 0f, 0f);
        Step(12);
        Near.Equal(new Vector3(7f, 0f, 0f), m_ball.LocalPosition);
        // W may be 1 or -1, since both stand for no rotation.
        Assert.Equal(1f, MathF.Abs(m_ball.LocalRotation.W), 0.0001f);
        Assert.Equal(handles, UnmanagedMemory.GetHandleCount());
    }

    [Fact]
    public void Short_periods_cost_no_time_and_none_at_all_is_refused()
    {
        // One frame spans 0.05 / 1e-12 = 5 × 10¹⁰ periods, so walking through them one at a time
        // would hang the test.
        m_ball.JTShakeLocalPosition(Vector3.One, 1e-12f, 1000f, JTEase.Linear, JTEase.Linear, 0f);
        Step(2);
        Assert.Throws<ArgumentOutOfRangeException>(() => m_ball.JTShakeLocalPosition(Vector3.One, 0f, 1f, JTEase.Linear, JTEase.Linear, 0f));
    }

    private void Step(int frames = 1) => m_host.Step(frames, FrameSeconds);
}
