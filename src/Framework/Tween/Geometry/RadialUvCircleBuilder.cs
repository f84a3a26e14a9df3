using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Tween;

/// <summary>A ring whose texture runs round it and from its inner to its outer edge.</summary>
[Designer]
public sealed class RadialUvCircleBuilder : ProceduralGeometryBuilder
{
    public float InnerRadius { get; set; } = 0.1f;

    public float OuterRadius { get; set; } = 0.5f;

    [Designer(Min = 1)]
    public int Segments { get; set; } = 64;

    [Designer(Min = 1)]
    public int RadialSegments { get; set; } = 5;

    /// <summary>Where the ring lies that shows a share of the texture; 0 is the inner edge and 1 the outer one.</summary>
    public Curve RadialUVDistribution { get; set; } = Curve.Linear((0f, 0f), (1f, 1f));

    protected override void Fill(Mesh mesh)
    {
        for (int i = 0; i <= Segments; i++)
        {
            float turn = i / (float)Segments;
            (float sin, float cos) = MathF.SinCos(MathF.Tau * turn);
            for (int k = 0; k <= RadialSegments; k++)
            {
                float share = k / (float)RadialSegments;
                float radius = float.Lerp(InnerRadius, OuterRadius, Math.Clamp(RadialUVDistribution.Evaluate(share), 0f, 1f));
                int a = mesh.Vertices.Count;
                int b = a + RadialSegments + 1;
                AddVertex(mesh, new Vector3(radius * cos, radius * sin, 0f), turn, share);
                if (i < Segments && k < RadialSegments)
                    mesh.Indices.AddRange([a + 1, a, b, b + 1, a + 1, b]);
            }
        }
    }
}
