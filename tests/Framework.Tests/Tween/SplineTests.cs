/*
 * Tests three kinds of curves: Catmull-Rom splines through nodes, Hermite lines with tangents, and
 * Bezier curves held by a scene component. The first two follow one order, nodes first, then
 * Prepare, then evaluation, and Prepare refuses a single node. The splines and sample lists are
 * disposed by the tests that create them.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Tests.Tween;

public sealed class SplineTests : IDisposable
{
    /// <summary>
    /// The three points form a corner with chords of 1 and 3, unequal so that spacing by node and
    /// spacing by length give different results.
    /// </summary>
    private static readonly Vector3 s_a = new(0f, 0f, 0f);
    private static readonly Vector3 s_b = new(1f, 0f, 0f);
    private static readonly Vector3 s_c = new(1f, 3f, 0f);

    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    /// <summary>
    /// Chordality 0 spaces the nodes evenly, so the middle one sits at 0.5; chordality 1 spaces
    /// them by chord length, which puts it at 1 / (1 + 3) = 0.25.
    /// </summary>
    [Theory]
    [InlineData(0f, 0.5f)]
    [InlineData(1f, 0.25f)]
    public void A_spline_passes_its_nodes_where_its_chordality_says(float chordality, float tAtMiddle)
    {
        using CatmullRom spline = new(3, Allocator.Persistent);
        spline.AddNode(s_a);
        Assert.Throws<InvalidOperationException>(() => spline.Prepare(0f));
        spline.AddNode(s_b);
        spline.AddNode(s_c);
        spline.Prepare(chordality);
        Near.Equal(s_a, spline.Evaluate(0f, 0f));
        Near.Equal(s_b, spline.Evaluate(tAtMiddle, 0f));
        Near.Equal(s_c, spline.Evaluate(1f, 0f));
    }

    [Fact]
    public void A_spline_through_one_place_stays_there()
    {
        using CatmullRom spline = new(2, Allocator.Persistent);
        spline.AddNode(s_b);
        spline.AddNode(s_b);
        // The chord has length zero, so a spacing derived from it must not lead to NaN.
        spline.Prepare(0.5f);
        Near.Equal(s_b, spline.Evaluate(0.5f, 0f));
    }

    /// <summary>
    /// The counts fit equal shares per stretch with shared joints counted once: open, 10 / 2 = 5
    /// and 5 × 2 - 1 = 9; closed, three stretches of 3 give 9 - 2 = 7. The rows for 1 and 1000 fit
    /// limits of 2 and 100 per stretch.
    /// </summary>
    [Theory]
    [InlineData(10, false, SampleDistributionMode.TreatEqual, 9)]
    [InlineData(10, true, SampleDistributionMode.TreatEqual, 7)]
    [InlineData(1, false, SampleDistributionMode.TreatEqual, 3)]
    [InlineData(40, false, SampleDistributionMode.DistanceBased, 39)]
    [InlineData(1000, false, SampleDistributionMode.DistanceBased, 199)]
    public void Samples_lead_from_the_first_point_to_the_last(int sampleCount, bool closed, SampleDistributionMode mode, int expectedCount)
    {
        using UList<Vector3> points = new([s_a, s_b, s_c], Allocator.Persistent);
        using UList<Vector3> samples = CatmullRom.GenerateSamples(points, sampleCount, Allocator.Persistent, closed, mode, 0f);
        Assert.Equal(expectedCount, samples.Count);
        Near.Equal(s_a, samples[0], 0.01f);
        Near.Equal(closed ? s_a : s_c, samples[^1], 0.01f);
    }

    [Fact]
    public void A_flight_is_measured_along_its_line()
    {
        using Hermite line = new(2);
        line.AddNode(s_a, new Vector3(2f, 0f, 0f));
        Assert.Throws<InvalidOperationException>(line.Prepare);
        line.AddNode(new Vector3(4f, 0f, 0f), new Vector3(2f, 0f, 0f));
        line.Prepare();
        Assert.Equal(4f, line.TotalLength, 0.001f);
        // Speed varies along this line: time 0.25 would give an X of about 0.81, while length 1
        // gives exactly 1.
        Near.Equal(new Vector3(1f, 0f, 0f), line.EvaluateWithArcLength(1f));
        Assert.Equal(1f, line.ArcLengthToT(line.TotalLength));
        // Lengths beyond the end are clamped to time 1.
        Assert.Equal(1f, line.ArcLengthToT(9f));
        // Larger results mean a straighter line: 100 here, against about 0.0055 at the sharp turn
        // below.
        Assert.Equal(100f, line.GetCurvature(2f), 0.01f);

        line.Clear();
        line.AddNode(s_a, new Vector3(1f, 0f, 0f));
        line.AddNode(s_a, new Vector3(-1f, 0f, 0f));
        line.Prepare();
        // The line runs out to 0.25 and back as t - t², so half of its length is the turning
        // point, where its speed is zero.
        Assert.InRange(line.GetCurvature(line.TotalLength / 2f), 0.0055f, 0.0056f);
    }

    [Fact]
    public void A_drawn_line_has_the_same_speed_everywhere_and_can_be_split()
    {
        BezierCurve curve = new SceneObject("line").AddComponent<BezierCurve>();
        Assert.Equal("Curve must have at least 2 points", Assert.Throws<InvalidOperationException>(() => BezierUtility.Evaluate(curve, 0f)).Message);
        curve.Points.Add(new BezierPoint(s_a, default, new Vector3(0.1f, 0f, 0f)));
        curve.Points.Add(new BezierPoint(new Vector3(4f, 0f, 0f), default, default));
        // Time is shared out by length, so a quarter of 4 units is X = 1; the bare cubic would
        // still be well short of it.
        Near.Equal(new Vector3(1f, 0f, 0f), BezierUtility.Evaluate(curve, 0.25f), 0.01f);
        curve.InsertPoint(1, 0.5f);
        Near.Equal(new Vector3(0.5f, 0f, 0f), curve.Points[1].OutTangent);
        // After the split the line must keep its course and pace, with 0.75 still at 3 of 4 units.
        Near.Equal(new Vector3(3f, 0f, 0f), BezierUtility.Evaluate(curve, 0.75f), 0.02f);
        Assert.Equal(curve.Points[^1].Position, BezierUtility.Evaluate(curve, 1f));
        // With both points equal and without tangents there is no direction to return, so the call
        // throws.
        Assert.StartsWith("Tangent is zero: ", Assert.Throws<InvalidOperationException>(() => BezierUtility.GetTangent(default, default, 0.5f)).Message);
    }
}
