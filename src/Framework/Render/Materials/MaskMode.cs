namespace Tallbrook.Framework.Render;

/// <summary>What a sprite has to do with the mask of its <see cref="MaskChannel"/>. Templates and levels store the numbers.</summary>
public enum MaskMode
{
    None = 0,

    /// <summary>Adds the sprite to the mask and draws it, untinted.</summary>
    Mask = 5,

    /// <summary>Adds the sprite to the mask without drawing it.</summary>
    MaskOnly = 6,
    VisibleInsideMask = 10,
    VisibleOutsideMask = 11,
}
