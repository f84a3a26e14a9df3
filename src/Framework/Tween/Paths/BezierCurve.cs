using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

/// <summary>A line that a designer drew with handles.</summary>
public sealed class BezierCurve : Component
{
    /// <summary>The handles of a new node, as a share of the length of the stretch that it splits.</summary>
    private const float HandleShare = 0.125f;

    public List<BezierPoint> Points { get; } = [];

    /// <summary>Splits the stretch that ends at the index. The handles of its ends stay, so its course changes a little.</summary>
    /// <param name="t">Where on the stretch, from 0 to 1.</param>
    public void InsertPoint(int index, float t)
    {
        BezierPoint start = Points[index - 1];
        BezierPoint end = Points[index];
        Vector3 handle = HandleShare * BezierUtility.GetCurveLength(start, end, BezierUtility.LengthResolution) * BezierUtility.GetTangent(start, end, t);
        Points.Insert(index, new BezierPoint(BezierUtility.Evaluate(start, end, t), -handle, handle));
    }

    public void RemovePoint(int index) => Points.RemoveAt(index);
}
