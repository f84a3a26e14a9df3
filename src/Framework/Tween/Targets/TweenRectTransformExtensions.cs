/*
 * Tweens the anchored position and size of a RectTransform through PropertyTween.Start. The start
 * value is read once at the call, and the setter then writes to the rectangle at each update. The
 * setters are static and capture nothing, so Target takes the rectangle back out of the context
 * block.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

/// <inheritdoc cref="TweenTransformExtensions"/>
public static class TweenRectTransformExtensions
{
    /// <summary>Leaves x to others.</summary>
    public static TweenHandle JTAnchoredPosY(this RectTransform rect, float targetPos, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(rect, rect.AnchoredPosition.ToFloat4(), new Vector4(0f, targetPos, 0f, 0f), duration, ease,
            static (in cp, in _, _, current) => Target(cp).AnchoredPosition = Target(cp).AnchoredPosition.WithY(current.Y));

    /// <summary>
    /// Sets x and y together, so a JTAnchoredPosY on the same rectangle would compete with it for
    /// y.
    /// </summary>
    public static TweenHandle JTAnchoredPos(this RectTransform rect, Vector2 targetPos, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(rect, rect.AnchoredPosition.ToFloat4(), targetPos.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).AnchoredPosition = current.AsVector2());

    public static TweenHandle JTSizeDelta(this RectTransform rect, Vector2 targetSizeDelta, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(rect, rect.SizeDelta.ToFloat4(), targetSizeDelta.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).SizeDelta = current.AsVector2());

    /// <summary>
    /// PropertyTween.Start puts the rectangle into Context1, so the cast holds for the setters
    /// here.
    /// </summary>
    private static RectTransform Target(in ContextParams cp) => (RectTransform)cp.Context1!;
}
