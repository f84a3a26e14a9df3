/*
 * Tells SpriteImage.UpdateTransform whether to fit a sprite simply or sliced, and whether the fill
 * amount shortens its rect.
 */
namespace Tallbrook.Framework.Render;

public enum SpriteFillMethod
{
    Horizontal = 0,

    /// <summary>Shortens the width too.</summary>
    Vertical = 1,

    // These show the whole sprite.
    Radial90 = 2,
    Radial180 = 3,
    Radial360 = 4,
}

public static class SpriteImageUtility
{
    /// <summary>
    /// Tiled and Filled also give Sliced, so SpriteDrawMode.Tiled, which has no layout, is never
    /// returned.
    /// </summary>
    public static SpriteDrawMode ImageTypeToDrawMode(SpriteImageType type) =>
        type is SpriteImageType.Sliced or SpriteImageType.Tiled or SpriteImageType.Filled ? SpriteDrawMode.Sliced : SpriteDrawMode.Simple;

    public static bool IsLinearFill(SpriteFillMethod method) => method is SpriteFillMethod.Horizontal or SpriteFillMethod.Vertical;
}
