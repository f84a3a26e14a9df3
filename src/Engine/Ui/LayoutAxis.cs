namespace Tallbrook.Engine.Ui;

/// <summary>The value is the axis' index in a vector.</summary>
public enum LayoutAxis
{
    Horizontal,
    Vertical,
}
