using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;

namespace Tallbrook.Engine.Ui;

/// <summary>Text in a canvas, set in the rect of its object. It lets the pointer through until told otherwise.</summary>
/// <remarks>What it says is set through the <see cref="TextExtensions"/>.</remarks>
public sealed class UiText : UiGraphic, IText, ILayoutElement
{
    public UiText()
        : base(WorldText.DefaultMaterial)
    {
        Layout = new TextLayout(OnLayoutChanged);
        IsPointerTarget = false;
    }

    public TextLayout Layout { get; }

    public override QuadMesh Mesh => Layout.Mesh;

    protected override Texture? Texture => Layout.Font?.Texture;

    float ILayoutElement.GetMinSize(LayoutAxis axis) => 0f;

    float ILayoutElement.GetPreferredSize(LayoutAxis axis) => axis == LayoutAxis.Horizontal
        ? Layout.Measure().X
        : Layout.Measure(Layout.IsWrapped ? RectTransform.Size.X : float.PositiveInfinity).Y;

    protected override void BuildMesh() => Layout.Build(RectTransform.Rect, Color);

    protected override void PaintMesh(Painter painter, in PaintState state) => Layout.Paint(painter, state);

    protected override void OnRebuilt() => IText.RaiseRebuilt(this);

    private void OnLayoutChanged()
    {
        MarkStale();
        MarkLayoutStale();
    }
}
