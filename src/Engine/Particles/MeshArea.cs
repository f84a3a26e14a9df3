using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Particles;

/// <summary>Picks points that are spread evenly over the triangles of a mesh.</summary>
internal sealed class MeshArea
{
    private readonly Mesh m_mesh;

    /// <summary>For each triangle the area up to its end.</summary>
    private readonly float[] m_areas;

    public MeshArea(Mesh mesh)
    {
        m_mesh = mesh;
        m_areas = new float[mesh.Indices.Count / 3];
        float sum = 0f;
        for (int i = 0; i < m_areas.Length; i++)
        {
            (_, Vector3 side, Vector3 otherSide) = Triangle(i);
            sum += Vector3.Cross(side, otherSide).Length() / 2f;
            m_areas[i] = sum;
        }
    }

    public Vector2 Pick(ref ParticleRandom random)
    {
        if (m_areas.Length == 0)
            return Vector2.Zero;
        int index = Array.BinarySearch(m_areas, random.Next() * m_areas[^1]);
        (Vector3 corner, Vector3 side, Vector3 otherSide) = Triangle(Math.Min(index < 0 ? ~index : index, m_areas.Length - 1));
        float a = random.Next();
        float b = random.Next();
        // A point beyond the third side is mirrored back into the triangle.
        Vector3 point = a + b <= 1f ? corner + (a * side) + (b * otherSide) : corner + ((1f - a) * side) + ((1f - b) * otherSide);
        return new Vector2(point.X, point.Y);
    }

    private (Vector3 Corner, Vector3 Side, Vector3 OtherSide) Triangle(int index)
    {
        Vector3 corner = m_mesh.Vertices[m_mesh.Indices[3 * index]].Position;
        return (corner, m_mesh.Vertices[m_mesh.Indices[(3 * index) + 1]].Position - corner, m_mesh.Vertices[m_mesh.Indices[(3 * index) + 2]].Position - corner);
    }
}
