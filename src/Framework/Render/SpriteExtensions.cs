/*
 * Sets a sprite renderer's alpha, skipping the write when the change is too small to matter.
 */
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

public static class SpriteExtensions
{
    /// <inheritdoc cref="UIExtensions.SetAlpha"/>
    public static SpriteRenderer SetAlpha(this SpriteRenderer renderer, float a)
    {
        if (IsVisibleChange(renderer.Color.A, a))
            renderer.Color = renderer.Color.WithAlpha(a);
        return renderer;
    }

    /// <summary>
    /// Squaring drops the sign; 0.000025 is 0.005 squared, so 0.5 to 0.504 is skipped.
    /// </summary>
    internal static bool IsVisibleChange(float alpha, float a) => (alpha - a) * (alpha - a) >= 0.000025f;
}
