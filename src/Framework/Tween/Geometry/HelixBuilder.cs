/*
 * Fills the mesh that the inherited Build has just cleared; Build marks it as changed afterwards.
 * Each strip adds its own run of vertex pairs, an inner and an outer one at the same height, so
 * the band lies level and its width points away from the axis. Indices then join each pair to the
 * next.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Tween;

/// <summary>Bands that wind about an upright axis like a spiral staircase.</summary>
[Designer]
public sealed class HelixBuilder : ProceduralGeometryBuilder
{
    public float Height { get; set; } = 1f;

    /// <summary>From the axis to the inner edge of the bands.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <inheritdoc cref="Helix2DBuilder.RadiusOverHeight"/>
    public Curve RadiusOverHeight { get; set; } = Curve.Constant(1f);

    public int StripCount { get; set; } = 3;

    public float StripWidth { get; set; } = 0.1f;

    /// <inheritdoc cref="Helix2DBuilder.StripWidthOverHeight"/>
    public Curve StripWidthOverHeight { get; set; } = Curve.Constant(1f);

    /// <summary>Turns from bottom to top.</summary>
    public float Rotations { get; set; } = 3f;

    [Designer(Min = 1)]
    public int Segments { get; set; } = 32;

    protected override void Fill(Mesh mesh)
    {
        for (int strip = 0; strip < StripCount; strip++)
        {
            for (int i = 0; i <= Segments; i++)
            {
                float share = i / (float)Segments;
                float radius = Radius * RadiusOverHeight.Evaluate(share);
                // The width is added after the radius is scaled, so RadiusOverHeight moves a band
                // without making it narrower.
                float outerRadius = radius + (StripWidth * StripWidthOverHeight.Evaluate(share));
                (float sin, float cos) = MathF.SinCos(MathF.Tau * ((strip / (float)StripCount) + (Rotations * share)));
                int first = mesh.Vertices.Count;
                AddVertex(mesh, new Vector3(radius * cos, share * Height, radius * sin), share, 0f);
                AddVertex(mesh, new Vector3(outerRadius * cos, share * Height, outerRadius * sin), share, 1f);
                // The last pair has no successor, and indices from it would reach into the next
                // strip or past the last vertex. With 32 segments a strip has 66 vertices and 192
                // indices.
                if (i < Segments)
                    mesh.Indices.AddRange([first + 3, first + 1, first, first + 2, first + 3, first]);
            }
        }
    }
}
