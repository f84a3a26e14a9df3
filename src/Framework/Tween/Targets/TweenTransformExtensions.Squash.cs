using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Framework.Tween;

public static partial class TweenTransformExtensions
{
    /// <summary>Nothing gets thinner than this share of itself: it would have to become endlessly tall.</summary>
    private const float SmallestSquash = 0.05f;

    /// <summary>
    /// Swings width against height, so that the area stays. It adds to the scale and takes back only what it added.
    /// </summary>
    /// <param name="strength">The largest change of the width as a share of it.</param>
    /// <param name="frequency">Radians that the swing covers in the whole duration.</param>
    public static TweenHandle JTSquashAndStretch(this Transform transform, float strength, float frequency, float duration)
    {
        float amplitude = transform.LocalScale.X * strength;
        UMemory<Vector2> offset = new(1, Allocator.Persistent);
        ContextParams contextParams = new(transform);
        contextParams.SetRawData(offset);
        return DI.Resolve<TweenManager>().Add(
            new Vector4(amplitude, frequency, duration, 0f), new Vector4(amplitude, frequency, duration, 1f),
            duration, JTEase.Linear, JTInterpolation.Lerp, contextParams, SetSquash).DisposeAfterwards(offset);
    }

    /// <summary>Lets the caller squash something of his own.</summary>
    /// <param name="context">At most 128 bytes; handed to the callback.</param>
    /// <param name="onUpdate">Gets factors for width and height whose product is 1.</param>
    /// <inheritdoc cref="JTSquashAndStretch(Transform, float, float, float)"/>
    public static TweenHandle JTSquashAndStretch<T>(
        float strength, float frequency, float duration, T context, Action<T, Vector2> onUpdate)
        where T : unmanaged
    {
        ContextParams contextParams = new(onUpdate);
        contextParams.SetRawData(context);
        return DI.Resolve<TweenManager>().Add(
            new Vector4(strength, frequency, duration, 0f), new Vector4(strength, frequency, duration, 1f),
            duration, JTEase.Linear, JTInterpolation.Lerp, contextParams,
            static (in cp, in _, _, current) =>
            {
                float width = Math.Max(1f + Swing(current), SmallestSquash);
                ((Action<T, Vector2>)cp.Context1!)(cp.GetRawData<T>(), new Vector2(width, 1f / width));
            });
    }

    private static void SetSquash(in ContextParams cp, in NativeTweenData data, Vector4 prev, Vector4 current)
    {
        Transform transform = Target(cp);
        ref Vector2 offset = ref cp.GetRawData<UMemory<Vector2>>().AsRef(0);
        Vector3 scale = transform.LocalScale;
        Vector2 rest = new Vector2(scale.X, scale.Y) - offset;
        Vector2 squashed = rest;
        // An object without width has nothing to swing.
        if (rest.X != 0f)
        {
            float width = Math.Max(1f + (Swing(current) / rest.X), SmallestSquash);
            squashed = rest * new Vector2(width, 1f / width);
        }

        offset = squashed - rest;
        transform.LocalScale = new Vector3(squashed, scale.Z);
    }

    /// <summary>A sine that swells in the first quarter of the time and fades in the rest.</summary>
    /// <param name="value">Amplitude, radians of the whole swing, unused, progress.</param>
    private static float Swing(Vector4 value)
    {
        float progress = value.W;
        float strength = progress < 0.25f
            ? EaseImplementations.SmoothStep(progress / 0.25f)
            : 1f - EaseImplementations.SmoothStep((progress - 0.25f) / 0.75f);
        return strength * value.X * MathF.Sin(progress * value.Y);
    }
}
