using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>Cuts everything on its object and below at the edges of its rect. Masks inside cut further.</summary>
public sealed class RectMask : Component
{
    /// <summary>The rect in pixels of the camera's picture; of a turned one, the upright rectangle around it.</summary>
    internal Rect GetClip(Camera camera)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        SceneObject.RectTransform.GetWorldCorners(corners);
        Vector2 min = new(float.PositiveInfinity);
        Vector2 max = new(float.NegativeInfinity);
        foreach (Vector3 corner in corners)
        {
            Vector2 pixel = camera.WorldToPixel(corner);
            min = Vector2.Min(min, pixel);
            max = Vector2.Max(max, pixel);
        }

        return Rect.FromCorners(min, max);
    }
}
