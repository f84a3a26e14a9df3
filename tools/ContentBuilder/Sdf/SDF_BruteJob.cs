using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>Finds the way to the other side of the outline by looking at every cell: slow, and right.</summary>
/// <param name="Source">Positive inside, negative outside.</param>
internal readonly record struct SDF_BruteJob(float[] Source, int Width, int Height, float SpreadFactor, float[] Result) : IPixelJob
{
    private const float FarSquared = 100000f;

    public void Execute(int index)
    {
        (int y, int x) = Math.DivRem(index, Width);
        float best = FarSquared;
        for (int other = 0; other < Source.Length; other++)
        {
            if (Source[index] * Source[other] <= 0f)
                best = Math.Min(best, new Vector2(ToNearEdge((other % Width) - x), ToNearEdge((other / Width) - y)).LengthSquared());
        }

        float side = float.IsNaN(Source[index]) ? float.NaN : Math.Sign(Source[index]);
        float value = ((side * MathF.Sqrt(best) * SpreadFactor / new Vector2(Width, Height).Length()) + 1f) / 2f;
        Result[index] = float.IsNaN(value) ? 1f : Math.Clamp(value, 0f, 1f);
    }

    private static float ToNearEdge(int cells) => cells - (0.5f * Math.Sign(cells));
}
