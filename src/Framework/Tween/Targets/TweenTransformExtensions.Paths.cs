/*
 * Moves objects along paths by tweening a progress value and evaluating the path at it. The simple
 * forms go through StartPath, which copies the path into the raw data of the context block; their
 * setters read it back with the same type and take the progress from X. JTLocalPath instead leaves
 * the evaluation to TweenPathUtility and gets finished positions.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

public static partial class TweenTransformExtensions
{
    /// <summary>Moves the object within its parent. The path is disposed when the tween has ended.</summary>
    public static TweenHandle JTLocalPath(this Transform transform, TweenPathData pathData, float duration, JTEase ease = JTEase.Linear) =>
        TweenPathUtility.JTPath(pathData, duration, ease, new ContextParams(transform),
            static (in cp, in _, _, current) => Target(cp).LocalPosition = current.ToVector3(),
            start: 0f, end: 1f, disposePathOnKill: true);

    /// <summary>
    /// Sets the world position outright from the path at each update, so other changes to the
    /// position are overwritten rather than added up.
    /// </summary>
    public static TweenHandle JTPathSimple(
        this Transform transform, SimpleTweenPathData simpleTweenPathData, float duration, JTEase ease = JTEase.Linear) =>
        StartPath(transform, simpleTweenPathData, duration, ease,
            static (in cp, in _, _, current) => Target(cp).Position = cp.GetRawData<SimpleTweenPathData>().Evaluate(current.X));

    /// <summary>Moves the object within its parent.</summary>
    public static TweenHandle JTLocalPathSimple(
        this Transform transform, SimpleTweenPathData simpleTweenPathData, float duration, JTEase ease = JTEase.Linear) =>
        StartPath(transform, simpleTweenPathData, duration, ease,
            static (in cp, in _, _, current) => Target(cp).LocalPosition = cp.GetRawData<SimpleTweenPathData>().Evaluate(current.X));

    /// <summary>Also turns the top of the object towards where it flies.</summary>
    /// <param name="rotationSpeed">The most degrees that it turns in a frame.</param>
    /// <param name="rotationOffset">Degrees counter-clockwise between the direction of flight and the top.</param>
    public static TweenHandle JTPathSimpleWithRotation(
        this Transform transform,
        SimpleTweenPathData simpleTweenPathData,
        float duration,
        JTEase ease,
        float rotationSpeed,
        float rotationOffset) =>
        StartPath(transform, new TurningFlight(simpleTweenPathData, rotationSpeed, rotationOffset), duration, ease,
            static (in cp, in _, prev, current) =>
            {
                TurningFlight flight = cp.GetRawData<TurningFlight>();
                Vector3 position = flight.Path.Evaluate(current.X);
                // Measured between two points of the path, not from where the object is, so that
                // something else moving the object doesn't change its heading.
                Vector3 way = position - flight.Path.Evaluate(prev.X);
                // The angle counts counter-clockwise from straight up, hence the swapped arguments
                // and the minus: flight along (0, 1) gives 0 degrees, (-1, 0) gives 90 and (1, 0)
                // gives -90.
                float degrees = float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y));
                Transform target = Target(cp);
                // With a RotationSpeed of 10, a turn from 0 to 90 degrees is spread over nine
                // updates.
                target.Rotation = target.Rotation.RotateTowards(Rotations.FromDegrees(degrees + flight.RotationOffset), flight.RotationSpeed);
                target.Position = position;
            });

    /// <summary>
    /// The setter has to read the raw data as exactly this T, because the block is filled here and
    /// interpreted only there.
    /// </summary>
    private static TweenHandle StartPath<T>(Transform transform, T path, float duration, JTEase ease, TweenSetter setter)
        where T : unmanaged
    {
        ContextParams contextParams = new(transform);
        contextParams.SetRawData(path);
        // The four components run alike from 0 to 1, so X is the progress after the ease. A linear
        // tween of 2 seconds has X = 0.25 after half a second.
        return DI.Resolve<TweenManager>().Add(Vector4.Zero, Vector4.One, duration, ease, JTInterpolation.Lerp, contextParams, setter);
    }

    /// <summary>
    /// Bundles the path with its turning values, as the setter reads them back as one value. It has
    /// to stay unmanaged to fit StartPath.
    /// </summary>
    private readonly record struct TurningFlight(SimpleTweenPathData Path, float RotationSpeed, float RotationOffset);
}
