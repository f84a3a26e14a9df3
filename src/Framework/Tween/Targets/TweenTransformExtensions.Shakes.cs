using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Tween;

public static partial class TweenTransformExtensions
{
    /// <summary>Adds to wherever the object is. It comes back only if the strength ends at 0.</summary>
    /// <param name="strength">The largest offset along each axis.</param>
    /// <inheritdoc cref="TweenShakeUtility.JTShake"/>
    public static TweenHandle JTShakeLocalPosition(
        this Transform transform,
        Vector3 strength,
        float period,
        float duration,
        JTEase frequencyEase,
        JTEase strengthEase,
        float randomization) =>
        TweenShakeUtility.JTShake(
            new Vector4(-strength, 1f), new Vector4(strength, 1f), period, duration, frequencyEase, strengthEase, JTInterpolation.Lerp,
            new ContextParams(transform), static (in cp, in _, prev, current) => Target(cp).LocalPosition += (current - prev).ToVector3(), randomization);

    /// <summary>Adds to however the object is turned. It comes back only if the strength ends at 0.</summary>
    /// <param name="strength">The largest turn about each axis in degrees.</param>
    /// <inheritdoc cref="TweenShakeUtility.JTShake"/>
    public static TweenHandle JTShakeLocalRotation(
        this Transform transform,
        Vector3 strength,
        float period,
        float duration,
        JTEase frequencyEase,
        JTEase strengthEase,
        float randomization)
    {
        Quaternion turn = Rotations.FromEulerDegrees(strength);
        return TweenShakeUtility.JTShake(
            Quaternion.Conjugate(turn).ToFloat4(), turn.ToFloat4(),
            period, duration, frequencyEase, strengthEase, JTInterpolation.Slerp, new ContextParams(transform),
            static (in cp, in _, prev, current) =>
            {
                Quaternion undone = prev == Vector4.Zero ? Quaternion.Identity : Quaternion.Conjugate(prev.ToQuaternion());
                Target(cp).LocalRotation *= undone * current.ToQuaternion();
            }, randomization);
    }
}
