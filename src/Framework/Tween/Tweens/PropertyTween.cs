using System.Numerics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

internal static class PropertyTween
{
    /// <summary>Starts a tween whose setter finds its target in the first context.</summary>
    public static TweenHandle Start(
        object target,
        Vector4 start,
        Vector4 end,
        float duration,
        JTEase ease,
        TweenSetter setter,
        JTInterpolation interpolation = JTInterpolation.Lerp) =>
        DI.Resolve<TweenManager>().Add(start, end, duration, ease, interpolation, new ContextParams(target), setter);
}
