using System.Numerics;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Tween;

/// <summary>A node of a <see cref="BezierCurve"/>. The handles are offsets from the position.</summary>
[Designer]
public struct BezierPoint(Vector3 position, Vector3 inTangent, Vector3 outTangent)
{
    public Vector3 Position = position;
    public Vector3 InTangent = inTangent;
    public Vector3 OutTangent = outTangent;
}
