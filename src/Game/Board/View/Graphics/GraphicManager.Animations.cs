/*
 * Starts tweens that change a graphic's position, rotation, scale or color. Most pass through
 * Animate, which packs manager, setter and handle into a context; at each step s_apply unpacks
 * them and lets the setter call the graphic's controller. Animations towards a fixed target keep
 * their tween in the Graphic and kill the one before. The "By" forms apply only the change since
 * the last step (from 4 to 6 adds 2) and are not stored, so several can overlap. The offset forms
 * leave the graphic's own values alone and write to an offset manager instead.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <content>Animations of graphics, in seconds. They can be awaited and killed and end with the graphic.</content>
public sealed partial class GraphicManager
{
    /// <summary>
    /// Bounds for scale factors. AnimateScaleBy divides by the previous factor at each step, and a
    /// target of 0 would lose the scale for good. With scale 2 and a factor going from 1 to 0.5, a
    /// step gives 2 / 1 * 0.5 = 1.
    /// </summary>
    private const float SmallestFactor = 0.001f;
    private const float LargestFactor = 100f;

    /// <summary>
    /// Sets the position outright and ignores the previous value, so it overwrites what others have
    /// set since the last step. Straight moves and paths share it.
    /// </summary>
    private static readonly GraphicSetter s_setPosition =
        static (_, controller, graphic, _, current) => controller.SetPosition(graphic, current.ToVector3());

    /// <summary>
    /// Static, so all it needs comes from the context: the handle as raw data, the manager first,
    /// the setter second.
    /// </summary>
    private static readonly TweenSetter s_apply = static (in cp, in tween, prev, current) =>
    {
        GraphicHandle handle = cp.GetRawData<GraphicHandle>();
        // Checked before anything looks the graphic up: a tween that outlives its graphic ends
        // itself here.
        if (!handle.IsValid)
        {
            tween.Handle.Kill();
            return;
        }

        // Stops a broken value before it gets into the graphic's stored state, where relative
        // animations would carry it on.
        if (current.IsNanOrInfinity())
            throw new NotFiniteNumberException($"Nan or infinity: {current}");
        GraphicManager manager = (GraphicManager)cp.Context1!;
        ((GraphicSetter)cp.Context2!)(manager, manager.GetGraphicController(handle), handle, prev, current);
    };

    /// <summary>Applies one value of a tween to a graphic that is still there.</summary>
    private delegate void GraphicSetter(GraphicManager manager, IGraphicController controller, GraphicHandle handle, Vector4 prev, Vector4 current);

    public TweenHandle AnimatePosition(GraphicHandle handle, Vector3 targetPosition, float duration, JTEase ease)
    {
        // The start is the stored position without offsets. The older tween has to go first, or
        // both would write the position in turn.
        ref Graphic graphic = ref GetGraphic(handle);
        graphic.PositionTweenHandle.Kill();
        return graphic.PositionTweenHandle = Animate(
            handle, graphic.Position.ToFloat4(), targetPosition.ToFloat4(), duration, ease, JTInterpolation.Lerp, s_setPosition);
    }

    /// <summary>
    /// The slot is turned into a position once, at the start; the tween doesn't follow the slot
    /// afterwards.
    /// </summary>
    public TweenHandle AnimatePosition(GraphicHandle handle, int targetSlot, float duration, JTEase ease) =>
        AnimatePosition(handle, Session.BoardViewManager.GetSlotWorldPosition(targetSlot), duration, ease);

    /// <summary>Adds to the position bit by bit, so that others can move the graphic meanwhile.</summary>
    public TweenHandle AnimatePositionBy(GraphicHandle handle, Vector3 offset, float duration, JTEase ease) =>
        Animate(
            handle, Vector4.UnitW, offset.ToFloat4(), duration, ease, JTInterpolation.Lerp,
            static (manager, controller, graphic, prev, current) =>
                controller.SetPosition(graphic, manager.GetPosition(graphic) + (current - prev).ToVector3()));

    /// <summary>Moves the graphic by an offset, which the caller removes.</summary>
    public TweenHandle AnimatePositionByOffset(
        GraphicHandle handle, Vector3 offsetFrom, Vector3 offsetTo, float duration, JTEase ease, out OffsetHandle offsetHandle)
    {
        // The offset holds its starting value from its creation on, not only from the tween's
        // first step.
        offsetHandle = PositionOffset.Create(handle, offsetFrom);
        return AnimateOffset(PositionOffset, offsetHandle, offsetFrom, offsetTo, duration, ease);
    }

    /// <param name="start">The fraction of the path where it begins.</param>
    /// <param name="end">The fraction of the path where it ends.</param>
    public TweenHandle AnimatePath(
        GraphicHandle handle, TweenPathData pathData, float duration, JTEase ease, float start = 0f, float end = 1f, bool disposePathOnKill = true)
    {
        // Uses the same tween field as AnimatePosition, so a path and a straight move replace each
        // other.
        ref Graphic graphic = ref GetGraphic(handle);
        graphic.PositionTweenHandle.Kill();
        return graphic.PositionTweenHandle = TweenPathUtility.JTPath(
            pathData, duration, ease, GetContext(handle, s_setPosition), s_apply, start, end, disposePathOnKill);
    }

    /// <summary>
    /// The target is on top of BaseScale: 1 brings the picture back to the size that fits its
    /// slots.
    /// </summary>
    public TweenHandle AnimateScale(GraphicHandle handle, Vector2 targetScale, float duration, JTEase ease)
    {
        ref Graphic graphic = ref GetGraphic(handle);
        graphic.ScaleTweenHandle.Kill();
        return graphic.ScaleTweenHandle = Animate(
            handle, graphic.Scale.ToFloat4(), targetScale.ToFloat4(), duration, ease, JTInterpolation.Lerp,
            static (_, controller, graphic, _, current) => controller.SetScale(graphic, current.AsVector2()));
    }

    /// <summary>Multiplies the scale bit by bit, so that others can change it meanwhile.</summary>
    public TweenHandle AnimateScaleBy(GraphicHandle handle, Vector2 factor, float duration, JTEase ease) =>
        Animate(
            handle, Vector4.One, ClampFactor(factor).ToFloat4(), duration, ease, JTInterpolation.Lerp,
            static (manager, controller, graphic, prev, current) =>
                controller.SetScale(graphic, manager.GetGraphic(graphic).Scale / prev.AsVector2() * current.AsVector2()));

    /// <summary>Scales the graphic by an offset, which the caller removes.</summary>
    public TweenHandle AnimateScaleByOffset(
        GraphicHandle handle, Vector2 targetScale, float duration, JTEase ease, out OffsetHandle offsetHandle)
    {
        // Created without a value, the offset changes nothing at first, which matches the tween's
        // start at one.
        offsetHandle = ScaleOffset.Create(handle);
        return AnimateOffset(ScaleOffset, offsetHandle, Vector3.One, ClampFactor(targetScale).ToFloat4().ToVector3(), duration, ease);
    }

    public TweenHandle AnimateColor(GraphicHandle handle, Color targetColor, float duration, JTEase ease)
    {
        ref Graphic graphic = ref GetGraphic(handle);
        graphic.ColorTweenHandle.Kill();
        return graphic.ColorTweenHandle = Animate(
            handle, graphic.Color, targetColor, duration, ease, JTInterpolation.Lerp,
            static (_, controller, graphic, _, current) => controller.SetColor(graphic, (Color)current));
    }

    /// <summary>
    /// The angle becomes a quaternion, so 370 degrees ends in the same orientation as 10. Slerp
    /// keeps the values between as true rotations, which blending the components would not.
    /// </summary>
    public TweenHandle AnimateRotation(GraphicHandle handle, float targetAngleDegrees, float duration, JTEase ease)
    {
        ref Graphic graphic = ref GetGraphic(handle);
        graphic.RotationTweenHandle.Kill();
        return graphic.RotationTweenHandle = Animate(
            handle, graphic.Rotation.ToFloat4(), Rotations.FromDegrees(targetAngleDegrees).ToFloat4(), duration, ease, JTInterpolation.Slerp,
            static (_, controller, graphic, _, current) => controller.SetRotation(graphic, current.ToQuaternion()));
    }

    /// <summary>Lets the graphic wobble.</summary>
    /// <param name="strength">The largest change of the width as a share of it.</param>
    /// <param name="frequency">Radians that the swing covers in the whole duration.</param>
    public TweenHandle AnimateSquashAndStretch(GraphicHandle handle, float strength, float frequency, float duration)
    {
        // The wobble has an offset of its own, so it can run beside AnimateScale without either
        // killing the other.
        OffsetHandle offset = ScaleOffset.Create(handle);
        TweenHandle tween = TweenTransformExtensions.JTSquashAndStretch(strength, frequency, duration, offset, static (offset, scale) =>
        {
            // The callback is given only the offset and finds the manager through the current
            // session. Without a session or a valid offset the step is skipped, but the tween runs
            // on.
            if (offset.IsValid && GameSession.Current is { } session)
                session.GraphicManager.ScaleOffset.SetValue(offset, new Vector3(scale, 1f));
        });
        // Not awaited, so that the caller gets the tween at once; the offset is removed later,
        // without the caller's help.
        WaitAndRemoveOffsetAsync(tween, ScaleOffset, offset).Forget();
        return tween;
    }

    /// <summary>Removes the offset when the tween has ended, unless the graphic has gone by then.</summary>
    public async Promise WaitAndRemoveOffsetAsync(TweenHandle tween, GraphicOffsetManager manager, OffsetHandle offsetHandle)
    {
        // The offset is removed only if the wait returns true.
        if (await Session.WaitAsync(tween))
            manager.TryRemove(offsetHandle);
    }

    public static void KillTweenNoCallbacks(TweenHandle handle)
    {
        // Both callbacks are cleared before Kill, which would otherwise still call the one for
        // killed tweens.
        if (handle.IsValid)
            handle.OnCompleted(default, (TweenCompletedDelegate?)null).OnKilled(default, (TweenCompletedDelegate?)null).Kill();
    }

    private static Vector2 ClampFactor(Vector2 factor) => Vector2.Clamp(factor, new Vector2(SmallestFactor), new Vector2(LargestFactor));

    /// <summary>
    /// The order of the arguments and the type of the raw data must match what s_apply reads and
    /// casts.
    /// </summary>
    private ContextParams GetContext(GraphicHandle handle, GraphicSetter setter)
    {
        ContextParams context = new(this, setter);
        context.SetRawData(handle);
        return context;
    }

    /// <summary>
    /// Doesn't store the tween or stop another one; callers that allow only one per property do
    /// that themselves.
    /// </summary>
    private TweenHandle Animate(
        GraphicHandle handle, Vector4 from, Vector4 to, float duration, JTEase ease, JTInterpolation interpolation, GraphicSetter setter) =>
        Session.TweenManager.Add(from, to, duration, ease, interpolation, GetContext(handle, setter), s_apply);

    /// <summary>
    /// The raw data is an OffsetHandle here and there is no setter, so this context must not go to
    /// s_apply.
    /// </summary>
    private TweenHandle AnimateOffset(
        GraphicOffsetManager<Vector3> manager, OffsetHandle offset, Vector3 from, Vector3 to, float duration, JTEase ease)
    {
        ContextParams context = new(manager);
        context.SetRawData(offset);
        return Session.TweenManager.Add(
            from.ToFloat4(), to.ToFloat4(), duration, ease, JTInterpolation.Lerp, context, static (in cp, in tween, _, current) =>
            {
                GraphicOffsetManager<Vector3> manager = (GraphicOffsetManager<Vector3>)cp.Context1!;
                OffsetHandle offset = cp.GetRawData<OffsetHandle>();
                // SetValue throws for an offset that has ended, so the tween ends itself once its
                // offset is removed.
                if (manager.IsValid(offset))
                    manager.SetValue(offset, current.ToVector3());
                else
                    tween.Handle.Kill();
            });
    }
}
