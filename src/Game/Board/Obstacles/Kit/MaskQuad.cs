using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Obstacles;

/// <summary>The bare rectangle that belts and cacti are seen through.</summary>
public static class MaskQuad
{
    /// <summary>In world units. Sides may be exchanged, since nothing is culled. The caller destroys the mesh.</summary>
    public static Mesh Create(float left, float top, float right, float bottom)
    {
        Mesh mesh = new("MaskMesh");
        foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[new(left, top), new(left, bottom), new(right, top), new(right, bottom)])
            mesh.Vertices.Add(new Vertex(new Vector3(corner, 0f), Color.White, default));
        mesh.Indices.AddRange([0, 2, 1, 2, 3, 1]);
        mesh.MarkChanged();
        return mesh;
    }
}
