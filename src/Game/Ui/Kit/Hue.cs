namespace Tallbrook.Ui;

/// <summary>The colours of buttons, ribbons and badges.</summary>
public enum Hue
{
    /// <summary>To go on or to buy.</summary>
    Green,

    /// <summary>To choose.</summary>
    Blue,

    /// <summary>To leave; news; hard levels.</summary>
    Red,

    /// <summary>What is rare, and the hardest levels.</summary>
    Violet,
}
