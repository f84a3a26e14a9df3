namespace Tallbrook.Framework.Render;

/// <summary>How a sprite is laid over what is behind it. Templates and levels store the numbers.</summary>
public enum BlendType
{
    AlphaBlend = 0,

    /// <summary>Adds the sprite's light.</summary>
    Additive = 1,

    /// <summary>For pictures whose colours are multiplied with their alpha already.</summary>
    PMA = 2,
    NoBlend = 3,
}
