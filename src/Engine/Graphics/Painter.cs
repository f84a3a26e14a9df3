namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Takes the geometry of the renderers in drawing order. Neighbours that agree in shader, texture, blending, stencil
/// and clip go to the device as one draw.
/// </summary>
public sealed class Painter
{
    /// <summary>The camera whose picture is being painted.</summary>
    public Camera Camera { get; private set; } = null!;

    /// <summary>Paints geometry that changes often. The vertices are copied.</summary>
    public void Paint(in PaintState state, ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices) =>
        throw new NotImplementedException();

    /// <summary>Paints one index range of a mesh.</summary>
    public void Paint(in PaintState state, Mesh mesh, int subMesh = 0) =>
        throw new NotImplementedException();
}
