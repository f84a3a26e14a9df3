/*
 * Gives its object a mesh that is made on first use. Asking for the mesh finds or adds the
 * renderer and keeps it in a field, which clearing and destruction read without making anything.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>A pooled object with a mesh of its own.</summary>
public sealed class MeshHolder : Component
{
    private MeshRenderer? m_renderer;

    /// <summary>
    /// Keeps a mesh that the renderer has already and makes one only where there is none.
    /// </summary>
    public Mesh Mesh => GetRenderer().Mesh ??= new Mesh(Name);

    [PublicAPI]
    public Mesh GetMesh() => Mesh;

    public MeshRenderer GetRenderer() => m_renderer ??= SceneObject.GetComponent<MeshRenderer>() ?? SceneObject.AddComponent<MeshRenderer>();

    [PublicAPI]
    public void SetMeshData(ReadOnlySpan<Vector3> vertices, ReadOnlySpan<int> triangles)
    {
        // The loops below only append, so the old triangles must go first.
        Mesh.Clear();
        foreach (Vector3 position in vertices)
            Mesh.Vertices.Add(new Vertex(position, Color.White, Vector2.Zero));
        Mesh.Indices.AddRange(triangles);
        Mesh.MarkChanged();
    }

    [PublicAPI]
    public void SetLayerData(int sortLayer, int sortIndex) => SortingUpdater.SetSortingLayer(GetRenderer(), sortLayer, sortIndex);

    [PublicAPI]
    public void ClearMeshData() => m_renderer?.Mesh?.Clear();

    protected override void OnDestroyed() => m_renderer?.Mesh?.Destroy();
}
