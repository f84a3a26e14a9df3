namespace Tallbrook.Framework.Render;

/// <summary>How a sprite fills the size of its renderer. Without a border every sprite is drawn simply.</summary>
public enum SpriteDrawMode
{
    Simple = 0,

    /// <summary>Keeps the width of the sprite's borders and stretches the middle.</summary>
    Sliced = 1,

    /// <summary>Has no layout of its own: the renderer keeps the mesh that it has.</summary>
    Tiled = 2,
}
