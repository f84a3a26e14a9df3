namespace Tallbrook.Engine.Ui;

/// <summary>Places children in a row from left to right.</summary>
public sealed class HorizontalLayoutGroup : LayoutGroup
{
    private protected override LayoutAxis MainAxis => LayoutAxis.Horizontal;
}
