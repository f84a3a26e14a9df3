namespace Tallbrook.Engine.Ui;

/// <summary>Places children in a column from top to bottom.</summary>
public sealed class VerticalLayoutGroup : LayoutGroup
{
    private protected override LayoutAxis MainAxis => LayoutAxis.Vertical;
}
