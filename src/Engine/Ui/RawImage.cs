using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Ui;

/// <summary>A whole texture in a canvas, for pictures that arrive while the game runs.</summary>
public sealed class RawImage() : UiGraphic(SpriteRenderer.DefaultMaterial)
{
    public override QuadMesh Mesh { get; } = new();

    /// <summary>Without one nothing shows.</summary>
    public Texture? Picture { get; set; }

    protected override Texture? Texture => Picture;

    protected override void BuildMesh()
    {
        Mesh.Clear();
        Mesh.Add(RectTransform.Rect, new Rect(0f, 0f, 1f, 1f), Color);
    }
}
