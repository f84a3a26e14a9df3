using System.Numerics;
using System.Runtime.InteropServices;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Takes the geometry of the renderers in drawing order. Pieces that agree in shader, texture, blending, stencil, clip
/// and the shader's other values go to the device as one draw, as long as nothing comes to lie under what it covered.
/// </summary>
public sealed class Painter
{
    private Matrix4x4 m_worldToClip = Matrix4x4.Identity;

    internal Painter()
    {
    }

    /// <summary>The camera whose picture is being painted.</summary>
    public Camera Camera
    {
        get;
        internal set => (field, m_worldToClip) = (value, value.WorldToClip);
    } = null!;

    internal DrawList List { get; } = new();

    /// <summary>Paints geometry that changes often. The vertices are copied.</summary>
    public void Paint(in PaintState state, ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices)
    {
        if (indices.IsEmpty)
            return;
        int first = Begin(state, vertices, indices.Length, out Span<int> target);
        for (int i = 0; i < indices.Length; i++)
            target[i] = first + indices[i];
    }

    /// <summary>Paints one index range of a mesh.</summary>
    public void Paint(in PaintState state, Mesh mesh, int subMesh = 0)
    {
        ReadOnlySpan<int> indices = CollectionsMarshal.AsSpan(mesh.Indices);
        if (mesh.SubMeshes.Count > 0)
            indices = indices[mesh.SubMeshes[subMesh]];
        if (indices.IsEmpty)
            return;

        // A sub-mesh mostly uses a part of the vertices only.
        int lowest = int.MaxValue;
        int highest = 0;
        foreach (int index in indices)
        {
            lowest = Math.Min(lowest, index);
            highest = Math.Max(highest, index);
        }

        ReadOnlySpan<Vertex> vertices = CollectionsMarshal.AsSpan(mesh.Vertices)[lowest..(highest + 1)];
        int first = Begin(state, vertices, indices.Length, out Span<int> target) - lowest;
        for (int i = 0; i < indices.Length; i++)
            target[i] = first + indices[i];
    }

    private int Begin(in PaintState state, ReadOnlySpan<Vertex> vertices, int indexCount, out Span<int> indices)
    {
        MaterialState material = state.Material.Resolve(state.Properties);
        Matrix4x4 localToWorld = material.MovesVertices ? material.Move(state.LocalToWorld) : state.LocalToWorld;
        int first = List.AddTriangles(vertices.Length, indexCount, out Span<Vertex> target, out indices);
        Bounds bounds = Transform(vertices, target, localToWorld, state.Tint * (Color)material.Tint);
        List.Place(indexCount, bounds.Transform(m_worldToClip), material, state.Texture ?? material.MainTexture!, state.Clip);
        return first;
    }

    /// <returns>The box around the moved vertices.</returns>
    private static Bounds Transform(ReadOnlySpan<Vertex> vertices, Span<Vertex> target, in Matrix4x4 localToWorld, Vector4 tint)
    {
        (Vector3 min, Vector3 max) = (Vector3.PositiveInfinity, Vector3.NegativeInfinity);
        for (int i = 0; i < vertices.Length; i++)
        {
            ref readonly Vertex vertex = ref vertices[i];
            Vector3 position = Vector3.Transform(vertex.Position, localToWorld);
            (min, max) = (Vector3.MinNative(min, position), Vector3.MaxNative(max, position));
            target[i] = new Vertex(position, (Color)(vertex.Color * tint), vertex.Uv, vertex.Uv1);
        }

        return new Bounds(min, max);
    }
}
