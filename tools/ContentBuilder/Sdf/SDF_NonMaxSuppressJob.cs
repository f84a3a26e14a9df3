/*
 * Copies a gradient only where it is at least as long as those one cell ahead and one behind along
 * its direction, and writes zero elsewhere. Source and destination must be separate arrays, since
 * cells read their neighbours in any order.
 */
using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>Keeps only the steepest cell across every edge.</summary>
internal readonly record struct SDF_NonMaxSuppressJob(
    Vector2[] GradientsSource, int Width, int Height, Vector2[] GradientsDestination) : IPixelJob
{
    private const float Flat = 0.0001f;

    public void Execute(int index)
    {
        Vector2 gradient = GradientsSource[index];
        float steepness = gradient.Length();
        GradientsDestination[index] = steepness >= Flat && IsSteepest(index, gradient, steepness) ? gradient : Vector2.Zero;
    }

    private bool IsSteepest(int index, Vector2 gradient, float steepness)
    {
        // One of the eight neighbours lies that way.
        (float sin, float cos) = MathF.SinCos(MathF.Round(MathF.Atan2(gradient.Y, gradient.X) / (MathF.PI / 4f)) * (MathF.PI / 4f));
        (int stepX, int stepY) = ((int)MathF.Round(cos), (int)MathF.Round(sin));
        (int y, int x) = Math.DivRem(index, Width);
        // Equal counts as steepest, so both cells of a tie stay. At the picture's edge the clamp
        // may give the cell itself, which passes.
        return steepness >= SteepnessAt(x + stepX, y + stepY) && steepness >= SteepnessAt(x - stepX, y - stepY);
    }

    private float SteepnessAt(int x, int y) =>
        GradientsSource[Math.Clamp(x, 0, Width - 1) + (Math.Clamp(y, 0, Height - 1) * Width)].Length();
}
