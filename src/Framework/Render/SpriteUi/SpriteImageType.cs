namespace Tallbrook.Framework.Render;

/// <summary>How a sprite fills the rect of its image. Without a border every sprite fills it simply.</summary>
public enum SpriteImageType
{
    Simple = 0,

    /// <summary>Keeps the width of the sprite's borders.</summary>
    Sliced = 1,
    Tiled = 2,

    /// <summary>Sliced, and as long as the fill amount says.</summary>
    Filled = 3,
}
