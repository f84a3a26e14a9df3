/*
 * Sets or tweens the alpha of a sprite renderer. Each step reads the renderer's current colour and
 * replaces only its alpha, so red, green and blue can change during a fade.
 */
using System.Numerics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Fades sprites and leaves the colour to others.</summary>
public static class TweenSpriteMeshExtensions
{
    /// <summary>
    /// The zeros in the target are never applied, as the callback takes only W.
    /// </summary>
    public static TweenHandle JTAlpha(this SpriteMeshRenderer renderer, float alpha, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(renderer, renderer.Color, new Vector4(0f, 0f, 0f, alpha), duration, ease,
            static (in cp, in _, _, current) => ((SpriteMeshRenderer)cp.Context1!).SetAlpha(current.W));

    /// <inheritdoc cref="UIExtensions.SetAlpha"/>
    public static SpriteMeshRenderer SetAlpha(this SpriteMeshRenderer renderer, float a)
    {
        if (SpriteExtensions.IsVisibleChange(renderer.Color.A, a))
            renderer.Color = renderer.Color.WithAlpha(a);
        return renderer;
    }
}
