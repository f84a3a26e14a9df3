/*
 * Tweens a camera's orthographic size through PropertyTween, starting from the size at the call.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Tween;

public static class TweenCameraExtensions
{
    /// <summary>
    /// The size fills all four components; the setter reads X.
    /// </summary>
    public static TweenHandle JTOrthoSize(this Camera camera, float targetSize, float duration, JTEase ease = JTEase.Linear) =>
        PropertyTween.Start(camera, new Vector4(camera.OrthographicSize), new Vector4(targetSize), duration, ease,
            static (in cp, in _, _, current) => ((Camera)cp.Context1!).OrthographicSize = current.X);
}
