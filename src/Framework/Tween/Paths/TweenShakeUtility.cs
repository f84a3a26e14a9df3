using System.Numerics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

/// <summary>Moves values back and forth between random targets.</summary>
public static class TweenShakeUtility
{
    /// <param name="p0">One extreme; the shake is about the middle between the two.</param>
    /// <param name="period">Seconds from target to target; above 0.</param>
    /// <param name="frequencyEase">Bends the time in which the targets follow one another.</param>
    /// <param name="strengthEase">The strength in the course of the shake; at 1 it reaches the targets.</param>
    /// <param name="ctx">Handed to the setter; its fourth context is taken.</param>
    /// <param name="setter">Its first previous value is zero, whatever the extremes are.</param>
    /// <param name="randomization">From 0 to 1: by how much targets may fall short of the extremes.</param>
    public static TweenHandle JTShake(
        Vector4 p0,
        Vector4 p1,
        float period,
        float duration,
        JTEase frequencyEase,
        JTEase strengthEase,
        JTInterpolation interpolation,
        ContextParams ctx,
        TweenSetter setter,
        float randomization)
    {
        if (!(period > 0f))
            throw new ArgumentOutOfRangeException(nameof(period), period, "A shake needs a period above 0.");
        TweenShakeData data = new(p0, p1, randomization, period, strengthEase, interpolation);
        data.RecalculateTarget();
        UMemory<TweenShakeData> memory = new(1, Allocator.Persistent);
        memory[0] = data;
        ctx.Context4 = setter;
        ctx.SetInternalRawData(memory);
        return DI.Resolve<TweenManager>().Add(
            Vector4.Zero, Vector4.One, duration, frequencyEase, JTInterpolation.Lerp, ctx, static (in cp, in tween, _, current) =>
            {
                ref TweenShakeData shake = ref cp.GetInternalRawData<UMemory<TweenShakeData>>().AsRef(0);
                Vector4 previous = shake.PreviousValue;
                ((TweenSetter)cp.Context4!)(cp, tween, previous, shake.Move(current.X, tween));
            }).DisposeAfterwards(memory);
    }

    /// <summary>Shakes a value about the origin, by up to the strength in each component.</summary>
    /// <inheritdoc cref="JTShake"/>
    public static TweenHandle JTShakeAround(
        Vector4 origin,
        Vector4 strength,
        float period,
        float duration,
        JTEase frequencyEase,
        JTEase strengthEase,
        JTInterpolation interpolation,
        ContextParams ctx,
        TweenSetter setter,
        float randomization) =>
        JTShake(origin - strength, origin + strength, period, duration, frequencyEase, strengthEase, interpolation, ctx, setter, randomization);
}
