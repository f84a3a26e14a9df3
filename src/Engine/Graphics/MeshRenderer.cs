namespace Tallbrook.Engine.Graphics;

/// <summary>Draws a mesh: each material its own sub-mesh, those beyond the last sub-mesh that one again.</summary>
public sealed class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public override Bounds LocalBounds => Mesh?.Bounds ?? default;

    protected internal override void Paint(Painter painter, int materialIndex)
    {
        if (Mesh is null)
            return;
        int subMesh = Math.Min(materialIndex, Math.Max(Mesh.SubMeshes.Count - 1, 0));
        painter.Paint(new PaintState(Materials[materialIndex], Transform.LocalToWorld, Color.White, Properties: PropertyBlock), Mesh, subMesh);
    }
}
