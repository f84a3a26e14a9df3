using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

public static class SpriteExtensions
{
    private const string Placeholder = "board/null-placeholder";

    /// <inheritdoc cref="UIExtensions.SetAlpha"/>
    public static SpriteRenderer SetAlpha(this SpriteRenderer renderer, float a)
    {
        if (IsVisibleChange(renderer.Color.A, a))
            renderer.Color = renderer.Color.WithAlpha(a);
        return renderer;
    }

    /// <summary>The scale at which the longer side of the sprite measures one unit.</summary>
    public static float GetWorldSizeLargerDimensionReciprocal(this Sprite sprite) =>
        sprite.PixelsPerUnit / Math.Max(sprite.PixelRect.Width, sprite.PixelRect.Height);

    /// <summary>Something to see where a picture is missing.</summary>
    public static Sprite PlaceholderIfNull(this Sprite? sprite) =>
        sprite.Exists() ? sprite : EngineHost.Current.Assets.Get<Sprite>(Placeholder);

    internal static bool IsVisibleChange(float alpha, float a) => (alpha - a) * (alpha - a) >= 0.000025f;
}
