namespace Tallbrook.Board.Model;

/// <summary>How items of one slot lie on each other. Levels store the numbers.</summary>
public enum Layer
{
    Background = 0,

    /// <summary>Where everything lies that can be matched.</summary>
    Default = 1,
    Foreground = 2,
    Overlay = 3,
}
