/*
 * Evaluates cubic stretches between neighbouring nodes and finds points by distance along a whole
 * curve. The curve overload of Evaluate turns a share of the total length into a stretch and a
 * share of that stretch, RemapT turns the latter into the curve parameter, and the cubic formula
 * gives the point. Lengths are sums of straight chords, measured afresh on each call, so moved
 * nodes count at once.
 */
using System.Globalization;
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public static class BezierUtility
{
    /// <summary>Into how many straight pieces a stretch is cut where its length matters.</summary>
    internal const int LengthResolution = 50;

    /// <summary>A point on the curve that leaves a towards b and arrives at d from c.</summary>
    public static Vector3 Evaluate(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        float rest = 1f - t;
        return (rest * rest * rest * a) + (3f * rest * rest * t * b) + (3f * rest * t * t * c) + (t * t * t * d);
    }

    /// <summary>
    /// The handles are offsets, so they are added to their nodes to get the two middle control
    /// points.
    /// </summary>
    public static Vector3 Evaluate(BezierPoint a, BezierPoint b, float t) =>
        Evaluate(a.Position, a.Position + a.OutTangent, b.Position + b.InTangent, b.Position, t);

    /// <param name="t0">The share of the whole length, from 0 to 1.</param>
    public static Vector3 Evaluate(BezierCurve curve, float t0)
    {
        List<BezierPoint> points = curve.Points;
        if (points.Count < 2)
            throw new InvalidOperationException("Curve must have at least 2 points");
        if (t0 <= 0f)
            return points[0].Position;
        if (t0 >= 1f)
            return points[^1].Position;
        float totalLength = 0f;
        for (int i = 1; i < points.Count; i++)
            totalLength += GetCurveLength(points[i - 1], points[i], LengthResolution);
        float targetDistance = totalLength * t0;
        float currentDistance = 0f;
        // This adds the same lengths in the same order as the loop above, so the last stretch
        // reaches the total and a t0 below 1 finds its place. A NaN fails each comparison and ends
        // in the exception.
        for (int i = 1; i < points.Count; i++)
        {
            float length = GetCurveLength(points[i - 1], points[i], LengthResolution);
            // With stretches 6 and 4 long and t0 = 0.75, the target is 7.5, which lies (7.5 - 6) /
            // 4 = 0.375 along the second.
            if (currentDistance + length >= targetDistance)
                return Evaluate(points[i - 1], points[i], RemapT(points[i - 1], points[i], (targetDistance - currentDistance) / length));
            currentDistance += length;
        }

        throw new InvalidOperationException(string.Create(
            CultureInfo.InvariantCulture,
            $"Evaluate failed: {t0}, totalLen: {totalLength}, targetDistance: {targetDistance}, currentDistance: {currentDistance}"));
    }

    /// <summary>
    /// Chords cut corners, so the result is at most the true length, apart from rounding; a
    /// resolution below 1 gives 0.
    /// </summary>
    public static float GetCurveLength(BezierPoint a, BezierPoint b, int resolution)
    {
        float length = 0f;
        Vector3 previous = a.Position;
        for (int i = 1; i <= resolution; i++)
        {
            Vector3 point = Evaluate(a, b, i / (float)resolution);
            length += Vector3.Distance(previous, point);
            previous = point;
        }

        return length;
    }

    /// <summary>The parameter at which the stretch has run that share of its length.</summary>
    public static float RemapT(BezierPoint a, BezierPoint b, float t)
    {
        float length = GetCurveLength(a, b, LengthResolution);
        float targetDistance = length * t;
        float currentDistance = 0f;
        Vector3 previous = a.Position;
        for (int i = 1; i <= LengthResolution; i++)
        {
            Vector3 point = Evaluate(a, b, i / (float)LengthResolution);
            float chord = Vector3.Distance(previous, point);
            // Interpolates within the chord that holds the target. If chord 21 runs from 4.9 to
            // 5.1 and the target is 5, the result is (20 + 0.5) / 50 = 0.41. The test for a chord
            // of 0 avoids 0 / 0 when the stretch starts with coinciding points.
            if (targetDistance <= currentDistance + chord)
                return (i - 1 + (chord > 0f ? Math.Clamp((targetDistance - currentDistance) / chord, 0f, 1f) : 0f)) / LengthResolution;
            currentDistance += chord;
            previous = point;
        }

        throw new InvalidOperationException(string.Create(
            CultureInfo.InvariantCulture,
            $"RemapT failed: {t}, length: {length}, targetDistance: {targetDistance}, currentDistance: {currentDistance}"));
    }

    /// <summary>The direction of the stretch, one unit long.</summary>
    /// <exception cref="InvalidOperationException">The stretch stands still there.</exception>
    public static Vector3 GetTangent(BezierPoint a, BezierPoint b, float t)
    {
        // At the ends this samples slightly outside 0 to 1, where the cubic formula still holds.
        Vector3 way = Evaluate(a, b, t + 0.001f) - Evaluate(a, b, t - 0.001f);
        // The limit is squared: the two samples must lie at least 0.00001 apart. InsertPoint gets
        // the tangent before it changes its list, so a throw here leaves the nodes as they were.
        if (way.LengthSquared() < 1e-10f)
        {
            throw new InvalidOperationException(string.Create(
                CultureInfo.InvariantCulture, $"Tangent is zero: {t} {a.Position} {b.Position}"));
        }

        return Vector3.Normalize(way);
    }
}
