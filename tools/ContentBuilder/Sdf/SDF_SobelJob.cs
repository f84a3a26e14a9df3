using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>Finds how steeply the values rise, and where to.</summary>
/// <param name="VerticalKernel">Nine weights, row by row, as in the horizontal one.</param>
internal readonly record struct SDF_SobelJob(
    float[] Source, float[] VerticalKernel, float[] HorizontalKernel, int Width, int Height, Vector2[] Gradients) : IPixelJob
{
    public void Execute(int index)
    {
        (int y, int x) = Math.DivRem(index, Width);
        Vector2 gradient = Vector2.Zero;
        for (int row = Math.Max(y - 1, 0); row <= Math.Min(y + 1, Height - 1); row++)
        {
            for (int column = Math.Max(x - 1, 0); column <= Math.Min(x + 1, Width - 1); column++)
            {
                int weight = column - x + 1 + ((row - y + 1) * 3);
                gradient += Source[column + (row * Width)] * new Vector2(HorizontalKernel[weight], VerticalKernel[weight]);
            }
        }

        Gradients[index] = gradient;
    }
}
