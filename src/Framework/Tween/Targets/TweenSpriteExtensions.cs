/*
 * Starts colour tweens on a SpriteRenderer, which travels in Context1 so that the static setters
 * can reach it without a closure.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Framework.Tween;

/// <summary>Tints and fades sprites. Fading leaves the colour to others.</summary>
public static class TweenSpriteExtensions
{
    public static TweenHandle JTColor(this SpriteRenderer renderer, Color targetColor, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(renderer, renderer.Color, targetColor, duration, ease,
            static (in cp, in _, _, current) => ((SpriteRenderer)cp.Context1!).Color = current.ToColor());

    /// <summary>
    /// Only W is applied. Red, green and blue run towards 0 in the calculated value, but that never
    /// reaches the sprite.
    /// </summary>
    public static TweenHandle JTAlpha(this SpriteRenderer renderer, float alpha, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(renderer, renderer.Color, new Vector4(0f, 0f, 0f, alpha), duration, ease,
            static (in cp, in _, _, current) => ((SpriteRenderer)cp.Context1!).SetAlpha(current.W));
}
