using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

/// <summary>Designer data that describe a mesh.</summary>
public abstract class ProceduralGeometryBuilder : DataAsset
{
    /// <summary>Null until the first build; later builds fill the same mesh.</summary>
    public Mesh? Mesh { get; private set; }

    private string PrettyGeometryName => GetType().Name.Replace("Builder", "", StringComparison.Ordinal).SplitCamelCase();

    /// <summary>Makes the mesh from the present settings.</summary>
    public Mesh Build()
    {
        if (!Mesh.Exists())
            ResetMesh();
        Mesh.Clear();
        Fill(Mesh);
        Mesh.MarkChanged();
        return Mesh;
    }

    /// <summary>Leaves the present mesh to those who have it; the next build fills a new one.</summary>
    [MemberNotNull(nameof(Mesh))]
    public void ResetMesh() => Mesh = new Mesh($"Procedural Mesh - {PrettyGeometryName}");

    protected abstract void Fill(Mesh mesh);

    protected static void AddVertex(Mesh mesh, Vector3 position, float u, float v) =>
        mesh.Vertices.Add(new Vertex(position, Color.White, new Vector2(u, v)));
}
