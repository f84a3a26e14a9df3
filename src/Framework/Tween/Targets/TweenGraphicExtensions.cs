/*
 * Starts tweens on canvas graphics, groups, images and texts by giving PropertyTween the target,
 * two vectors and a setter. The start is read from the target at the call. Single numbers travel
 * in W, where Alpha puts them and the setters look for them, while JTColor uses the whole vector.
 * The setters are static and capture nothing, so they find their target in Context1.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Framework.Tween;

/// <summary>Fades and fills what a canvas shows. Fading leaves the colour to others.</summary>
public static class TweenGraphicExtensions
{
    /// <summary>
    /// Drives alpha along with the colour, so it competes with a JTAlpha on the same graphic.
    /// </summary>
    public static TweenHandle JTColor(this UiGraphic graphic, Color targetColor, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(graphic, graphic.Color, targetColor, duration, ease,
            static (in cp, in _, _, current) => ((UiGraphic)cp.Context1!).Color = current.ToColor());

    public static TweenHandle JTAlpha(this UiGraphic graphic, float alpha, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(graphic, Alpha(graphic.Color.A), Alpha(alpha), duration, ease,
            static (in cp, in _, _, current) => ((UiGraphic)cp.Context1!).SetAlpha(current.W));

    public static TweenHandle JTAlpha(this CanvasGroup group, float alpha, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(group, Alpha(group.Alpha), Alpha(alpha), duration, ease,
            static (in cp, in _, _, current) => ((CanvasGroup)cp.Context1!).Alpha = current.W);

    public static TweenHandle JTAlpha(this UiText text, float alpha, float duration, JTEase ease = JTEase.Linear) =>
        FadeText(text, alpha, duration, ease);

    public static TweenHandle JTAlpha(this WorldText text, float alpha, float duration, JTEase ease = JTEase.Linear) =>
        FadeText(text, alpha, duration, ease);

    public static TweenHandle JTFillAmount(this UiImage image, float fillAmount, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(image, Alpha(image.FillAmount), Alpha(fillAmount), duration, ease,
            static (in cp, in _, _, current) => ((UiImage)cp.Context1!).FillAmount = current.W);

    private static TweenHandle FadeText(IText text, float alpha, float duration, JTEase ease) =>
        PropertyTween.Start(text, Alpha(text.Color.A), Alpha(alpha), duration, ease, static (in cp, in _, _, current) =>
        {
            IText target = (IText)cp.Context1!;
            // Reads the colour anew at each step, so a colour set by other code during the fade is
            // kept.
            target.Color = target.Color.WithAlpha(current.W);
        });

    /// <summary>
    /// 0.5 becomes (0, 0, 0, 0.5), so a setter that read X would get 0.
    /// </summary>
    private static Vector4 Alpha(float alpha) => new(0f, 0f, 0f, alpha);
}
