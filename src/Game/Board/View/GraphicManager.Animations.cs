using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <content>Animations of graphics, in seconds. They can be awaited and killed and end with the graphic.</content>
public sealed partial class GraphicManager
{
    public TweenHandle AnimatePosition(GraphicHandle handle, Vector3 targetPosition, float duration, JTEase ease) =>
        throw new NotImplementedException();

    public TweenHandle AnimatePosition(GraphicHandle handle, int targetSlot, float duration, JTEase ease) =>
        AnimatePosition(handle, Session.BoardViewManager.GetSlotWorldPosition(targetSlot), duration, ease);

    /// <summary>Adds to the position bit by bit, so that others can move the graphic meanwhile.</summary>
    public TweenHandle AnimatePositionBy(GraphicHandle handle, Vector3 offset, float duration, JTEase ease) =>
        throw new NotImplementedException();

    /// <summary>Moves the graphic by an offset, which the caller removes.</summary>
    public TweenHandle AnimatePositionByOffset(
        GraphicHandle handle, Vector3 offsetFrom, Vector3 offsetTo, float duration, JTEase ease, out OffsetHandle offsetHandle) =>
        throw new NotImplementedException();

    /// <param name="start">The fraction of the path where it begins.</param>
    /// <param name="end">The fraction of the path where it ends.</param>
    public TweenHandle AnimatePath(
        GraphicHandle handle, TweenPathData pathData, float duration, JTEase ease, float start = 0f, float end = 1f, bool disposePathOnKill = true) =>
        throw new NotImplementedException();

    public TweenHandle AnimateScale(GraphicHandle handle, Vector2 targetScale, float duration, JTEase ease) => throw new NotImplementedException();

    /// <summary>Multiplies the scale bit by bit, so that others can change it meanwhile.</summary>
    public TweenHandle AnimateScaleBy(GraphicHandle handle, Vector2 factor, float duration, JTEase ease) => throw new NotImplementedException();

    /// <summary>Scales the graphic by an offset, which the caller removes.</summary>
    public TweenHandle AnimateScaleByOffset(
        GraphicHandle handle, Vector2 targetScale, float duration, JTEase ease, out OffsetHandle offsetHandle) =>
        throw new NotImplementedException();

    public TweenHandle AnimateColor(GraphicHandle handle, Color targetColor, float duration, JTEase ease) => throw new NotImplementedException();

    public TweenHandle AnimateRotation(GraphicHandle handle, float targetAngleDegrees, float duration, JTEase ease) =>
        throw new NotImplementedException();

    /// <summary>Lets the graphic wobble.</summary>
    public TweenHandle AnimateSquashAndStretch(GraphicHandle handle, float strength, float frequency, float duration) =>
        throw new NotImplementedException();
}
