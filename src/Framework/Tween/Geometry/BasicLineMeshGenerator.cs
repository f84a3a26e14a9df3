using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>Makes bands along closed outlines, on which particles run.</summary>
public static class BasicLineMeshGenerator
{
    /// <returns>A new mesh, which the caller destroys.</returns>
    /// <inheritdoc cref="Generate(Mesh, UList{Vector3}, float)"/>
    public static Mesh Generate(UList<Vector3> points, float thickness)
    {
        Mesh mesh = new("BasicLineMesh");
        Generate(mesh, points, thickness);
        return mesh;
    }

    /// <param name="points">The last one is joined to the first.</param>
    /// <param name="thickness">From the middle of the band to its edge.</param>
    public static void Generate(Mesh mesh, UList<Vector3> points, float thickness)
    {
        mesh.Clear();
        for (int i = 0; i < points.Count; i++)
        {
            Vector3 start = points[i];
            Vector3 end = points[(i + 1) % points.Count];
            Vector3 along = thickness * (end - start).NormalizeOrZero();
            Vector3 aside = thickness * Vector3.Cross(along, Vector3.UnitZ).NormalizeOrZero();
            int first = mesh.Vertices.Count;
            foreach (Vector3 corner in (ReadOnlySpan<Vector3>)[start + aside, start - aside, end + aside, end - aside])
                mesh.Vertices.Add(new Vertex(corner - along, Color.White, default));
            mesh.Indices.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
        }

        mesh.MarkChanged();
    }
}
