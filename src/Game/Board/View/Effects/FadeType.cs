namespace Tallbrook.Board.View;

/// <summary>How a graphic comes or goes.</summary>
public enum FadeType
{
    None = 0,
    Alpha = 5,
    Scale = 10,
}
