namespace Tallbrook.Framework.Render;

/// <summary>What becomes of a canvas whose view has other proportions than its reference.</summary>
public enum ScreenMatchMode
{
    /// <summary>Keeps the width, the height or something between.</summary>
    MatchWidthOrHeight = 0,

    /// <summary>The canvas never measures more than the reference.</summary>
    Shrink = 1,

    /// <summary>The canvas never measures less than the reference.</summary>
    Expand = 2,
}
