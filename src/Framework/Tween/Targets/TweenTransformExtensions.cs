/*
 * Starts tweens on a Transform, mostly through PropertyTween.Start, which puts the object into
 * Context1 for the static setters. The absolute forms read their start value at the call and then
 * overwrite the property with the current value. The forms ending in By tween an amount of their
 * own and apply only the change from prev to current, so they need no start value from the object.
 * Rotations come in two kinds: quaternions interpolated with Slerp, and Euler angles interpolated
 * number by number.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Tween;

/// <summary>
/// Moves, turns and scales objects in the given seconds of game time, from where they are at the call. The forms that end
/// in By add up with whatever else changes the object meanwhile.
/// </summary>
public static partial class TweenTransformExtensions
{
    /// <summary>
    /// Writes all three axes at each update. Use JTMoveX or JTMoveY where another tween drives the
    /// remaining axes.
    /// </summary>
    public static TweenHandle JTMove(this Transform transform, Vector3 targetPos, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.Position.ToFloat4(), targetPos.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).Position = current.ToVector3());

    /// <summary>Leaves y and z to others.</summary>
    public static TweenHandle JTMoveX(this Transform transform, float targetX, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.Position.ToFloat4(), new Vector4(targetX, 0f, 0f, 0f), duration, ease,
            static (in cp, in _, _, current) => Target(cp).SetPositionX(current.X));

    /// <summary>Leaves x and z to others.</summary>
    public static TweenHandle JTMoveY(this Transform transform, float targetY, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.Position.ToFloat4(), new Vector4(0f, targetY, 0f, 0f), duration, ease,
            static (in cp, in _, _, current) => Target(cp).SetPositionY(current.Y));

    /// <summary>
    /// The tween runs from zero to the offset, and each update adds the step since the last one.
    /// For an offset of 10 with values 0, 4 and 10, the steps 4 and 6 add up to 10, wherever the
    /// object is moved in between.
    /// </summary>
    public static TweenHandle JTMoveBy(this Transform transform, Vector3 by, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, Vector4.Zero, by.ToFloat4(), duration, ease,
            static (in cp, in _, prev, current) => Target(cp).Position += (current - prev).ToVector3());

    /// <summary>Arrives at wherever the target is by then, and never passes it.</summary>
    public static TweenHandle JTMoveDynamic(this Transform transform, Transform target, float duration, JTEase ease = JTEase.Linear)
    {
        // Fixed at the call, while the target's position is read anew at each update.
        Vector3 start = transform.Position;
        // Both ends hold the same start position and differ only in W, which therefore carries the
        // eased progress. From x = 0, a target at 10 gives 5 when W is 0.5; if it has moved to 20
        // by W = 0.75, the object is at 15. The clamp keeps an ease that leaves the range 0 to 1
        // from overshooting the target.
        return DI.Resolve<TweenManager>().Add(
            new Vector4(start, 0f), new Vector4(start, 1f), duration, ease, JTInterpolation.Lerp, new ContextParams(transform, target),
            static (in cp, in _, _, current) => Target(cp).Position =
                Vector3.Lerp(current.ToVector3(), ((Transform)cp.Context2!).Position, Math.Clamp(current.W, 0f, 1f)));
    }

    /// <summary>
    /// Works in the parent's space, so the object still follows a parent that moves during the
    /// tween.
    /// </summary>
    public static TweenHandle JTLocalMove(this Transform transform, Vector3 targetPos, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.LocalPosition.ToFloat4(), targetPos.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).LocalPosition = current.ToVector3());

    /// <summary>
    /// Adds steps as JTMoveBy does, but along the axes of the parent.
    /// </summary>
    public static TweenHandle JTLocalMoveBy(this Transform transform, Vector3 by, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, Vector4.Zero, by.ToFloat4(), duration, ease,
            static (in cp, in _, prev, current) => Target(cp).LocalPosition += (current - prev).ToVector3());

    /// <summary>
    /// Overwrites the whole scale at each update, so it doesn't combine with JTScaleBy or a squash
    /// on the same object.
    /// </summary>
    public static TweenHandle JTScale(this Transform transform, Vector3 targetScale, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.LocalScale.ToFloat4(), targetScale.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).LocalScale = current.ToVector3());

    /// <param name="by">The factor that the scale has gained at the end.</param>
    public static TweenHandle JTScaleBy(this Transform transform, Vector3 by, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, Vector4.One, by.ToFloat4(), duration, ease,
            static (in cp, in _, prev, current) => Target(cp).MultiplyScale(current.ToVector3().Divide(prev.ToVector3())));

    /// <summary>
    /// Slerp keeps the quaternion at unit length and takes the shorter arc. A target 270 degrees
    /// away about one axis is thus reached by turning 90 degrees the other way; JTEuler makes the
    /// long turn.
    /// </summary>
    public static TweenHandle JTRotate(this Transform transform, Quaternion targetRot, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.Rotation.ToFloat4(), targetRot.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).Rotation = current.ToQuaternion(), JTInterpolation.Slerp);

    /// <summary>
    /// Like JTRotate relative to the parent. Slerp has to be passed here too, since
    /// PropertyTween.Start falls back to Lerp, which treats the components separately.
    /// </summary>
    public static TweenHandle JTLocalRotate(this Transform transform, Quaternion targetRot, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.LocalRotation.ToFloat4(), targetRot.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).LocalRotation = current.ToQuaternion(), JTInterpolation.Slerp);

    /// <inheritdoc cref="JTLocalEuler"/>
    public static TweenHandle JTLocalRotateEuler(this Transform transform, Vector3 targetRot, float duration, JTEase ease = JTEase.Linear) =>
        transform.JTLocalEuler(targetRot, duration, ease);

    /// <summary>Each angle turns on its own from its value between 0 and 360 degrees, so more than a full turn is possible.</summary>
    public static TweenHandle JTEuler(this Transform transform, Vector3 targetEuler, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.EulerAngles.ToFloat4(), targetEuler.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).EulerAngles = current.ToVector3());

    /// <summary>
    /// Adds the step of each angle to the angles read at that update. The tweened amount isn't
    /// wrapped at 360, so 720 about z makes two full turns.
    /// </summary>
    public static TweenHandle JTEulerBy(this Transform transform, Vector3 by, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, Vector4.Zero, by.ToFloat4(), duration, ease,
            static (in cp, in _, prev, current) => Target(cp).EulerAngles += (current - prev).ToVector3());

    /// <inheritdoc cref="JTEuler"/>
    public static TweenHandle JTLocalEuler(this Transform transform, Vector3 targetEuler, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, transform.LocalEulerAngles.ToFloat4(), targetEuler.ToFloat4(), duration, ease,
            static (in cp, in _, _, current) => Target(cp).LocalEulerAngles = current.ToVector3());

    /// <summary>
    /// Adds its steps to the angles relative to the parent, so a turning parent still carries the
    /// object along.
    /// </summary>
    public static TweenHandle JTLocalEulerBy(this Transform transform, Vector3 by, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(transform, Vector4.Zero, by.ToFloat4(), duration, ease,
            static (in cp, in _, prev, current) => Target(cp).LocalEulerAngles += (current - prev).ToVector3());

    /// <summary>
    /// The setters of the path, shake and squash tweens use this too. Whoever starts such a tween
    /// must pass the object as the first context, or the cast fails at the first update.
    /// </summary>
    private static Transform Target(in ContextParams cp) => (Transform)cp.Context1!;
}
