using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>Tweens of plain numbers, and flights through the world.</summary>
public static class JobTweenExt
{
    /// <summary>Halves go to the even neighbour.</summary>
    public static TweenHandle JTInteger(int start, int end, float duration, JTEase ease, Action<int> onUpdate) =>
        DI.Resolve<TweenManager>().Add(ToFloat4(start), ToFloat4(end), duration, ease, JTInterpolation.Lerp, new ContextParams(onUpdate),
            static (in cp, in _, _, current) => ((Action<int>)cp.Context1!)((int)MathF.Round(current.X)));

    /// <param name="parameters">Reach the callback, but for the first context, which holds the callback itself.</param>
    public static TweenHandle JTFloat(
        float start, float end, float duration, JTEase ease, Action<ContextParams, float> onUpdate, ContextParams parameters = default) =>
        DI.Resolve<TweenManager>().Add(ToFloat4(start), ToFloat4(end), duration, ease, JTInterpolation.Lerp, parameters with { Context1 = onUpdate },
            static (in cp, in _, _, current) => ((Action<ContextParams, float>)cp.Context1!)(cp, current.X));

    /// <summary>The path is disposed when the tween has ended.</summary>
    public static TweenHandle JTPath(this Transform transform, TweenPathData pathData, float duration, JTEase ease = JTEase.Linear) =>
        TweenPathUtility.JTPath(pathData, duration, ease, new ContextParams(transform),
            static (in cp, in _, _, current) => ((Transform)cp.Context1!).Position = current.AsVector3(),
            start: 0f, end: 1f, disposePathOnKill: true);

    public static Vector4 ToFloat4(int value) => ToFloat4((float)value);

    public static Vector4 ToFloat4(float value) => new(value, 0f, 0f, 0f);
}
