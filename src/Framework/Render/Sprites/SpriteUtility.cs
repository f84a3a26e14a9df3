using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

public static class SpriteUtility
{
    /// <summary>Whether the sprite has a border to keep when it is stretched.</summary>
    public static bool IsSliced(Sprite sprite) => sprite.Border.LengthSquared() > 1f;
}
