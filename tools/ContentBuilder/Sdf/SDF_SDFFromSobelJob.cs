/*
 * Searches every point of the source for each cell and maps the signed distance to a value around
 * 0.5, which is not clamped to 0 to 1.
 */
using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>Measures the way to the nearest of the points that <see cref="SDF_EdgePositionJob"/> found.</summary>
internal readonly record struct SDF_SDFFromSobelJob(Vector3[] Source, int Width, int Height, float Multiplier, float[] Result) : IPixelJob
{
    public void Execute(int index)
    {
        (int y, int x) = Math.DivRem(index, Width);
        float smallest = float.MaxValue;
        foreach (Vector3 cell in Source)
            smallest = float.MinNumber(smallest, Vector2.DistanceSquared(cell.AsVector2(), new Vector2(x, y)));
        // A value of exactly 0.5 has sign 0 and gives 0.5.
        Result[index] = (1f + (Math.Sign(Source[index].Z - 0.5f) * MathF.Sqrt(smallest) * Multiplier)) / 2f;
    }
}
