namespace Tallbrook.Engine.Text;

/// <summary>Where content lies in the area that it doesn't fill.</summary>
public enum Alignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}
