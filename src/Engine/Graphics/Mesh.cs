using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Triangles that renderers share. Write <see cref="Vertices"/> and <see cref="Indices"/> freely and call
/// <see cref="MarkChanged"/> once at the end.
/// </summary>
public sealed class Mesh : EngineObject
{
    public Mesh(string name) => Name = name;

    public List<Vertex> Vertices { get; } = [];

    public List<int> Indices { get; } = [];

    /// <summary>Index ranges drawn with one material each; empty means one range over everything.</summary>
    public List<Range> SubMeshes { get; } = [];

    public Bounds Bounds { get; private set; }

    internal int Version { get; private set; }

    public void Clear()
    {
        Vertices.Clear();
        Indices.Clear();
        SubMeshes.Clear();
    }

    /// <summary>Makes the changes visible and measures the bounds.</summary>
    public void MarkChanged()
    {
        Version++;
        if (Vertices.Count == 0)
        {
            Bounds = default;
            return;
        }

        Bounds bounds = new(Vertices[0].Position, Vertices[0].Position);
        foreach (Vertex vertex in Vertices)
            bounds = bounds.Include(new Bounds(vertex.Position, vertex.Position));
        Bounds = bounds;
    }
}
