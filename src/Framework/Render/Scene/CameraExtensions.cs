/*
 * Reads the width of a camera's view from its world size.
 */
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

public static class CameraExtensions
{
    public static float GetOrthographicWorldWidth(this Camera cam) => cam.WorldSize.X;
}
