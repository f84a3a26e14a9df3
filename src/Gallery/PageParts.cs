/*
 * Creates the sprites and lines that the drawing pages show, each on a scene object of its own.
 * AddSprite returns the transform, so that callers can tween it.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Gallery;

/// <summary>Makes what pages show in the world.</summary>
internal static class PageParts
{
    /// <param name="size">Units of the longer side.</param>
    public static Transform AddSprite(string sprite, Vector2 place, float size)
    {
        Sprite drawing = EngineHost.Current.Assets.Get<Sprite>(sprite);
        SceneObject node = new(sprite);
        node.AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = drawing;
            // Lines set no order of their own; this one is meant to keep sprites above them.
            r.SortingOrder = 1;
        });
        node.Transform.LocalPosition = new Vector3(place, 0f);
        // Dividing by the longer side keeps the proportions: a 4 by 2 drawing with size 1 gets the
        // scale 0.25 and shows as 1 by 0.5.
        node.Transform.LocalScale = new Vector3(new Vector2(size / Math.Max(drawing.Size.X, drawing.Size.Y)), 1f);
        return node.Transform;
    }

    public static void AddLine(ReadOnlySpan<Vector3> points, float width, Color color)
    {
        LineRenderer line = new SceneObject("Line").AddComponent<LineRenderer>(l =>
        {
            l.Material = SpriteRenderer.DefaultMaterial;
            l.Width = width;
            l.Color = color;
        });
        line.SetPoints(points);
    }
}
