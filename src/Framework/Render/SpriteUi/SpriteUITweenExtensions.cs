/*
 * Starts tweens that write an element's Color at each step, which marks it dirty for its late
 * update.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>Tints and fades elements. Fading leaves the colour to others.</summary>
public static class SpriteUITweenExtensions
{
    /// <summary>
    /// Only W is used: each step rereads the current colour and replaces its alpha, so the target's
    /// zero RGB never shows.
    /// </summary>
    public static TweenHandle JTAlpha(this SpriteUIElement element, float alpha, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(element, element.Color, new Vector4(0f, 0f, 0f, alpha), duration, ease,
            static (in cp, in _, _, current) => ((SpriteUIElement)cp.Context1!).SetAlpha(current.W));

    /// <summary>
    /// Writes alpha as well as RGB, so it competes with a JTAlpha running on the same element.
    /// </summary>
    public static TweenHandle JTColor(this SpriteUIElement element, Color color, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(element, element.Color, color, duration, ease,
            static (in cp, in _, _, current) => ((SpriteUIElement)cp.Context1!).Color = current.ToColor());
}
