using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>A piece of an outline.</summary>
internal readonly record struct SubpixelEdge(Vector2 Point1, Vector2 Point2);

/// <summary>Lists the cells that touch the outline, each as a piece without length.</summary>
/// <param name="Alphas">Positive inside, negative outside.</param>
internal readonly record struct SDF_BorderGenJob(float[] Alphas, int Width, int Height, List<SubpixelEdge> Edges)
{
    public void Execute()
    {
        for (int index = 0; index < Alphas.Length; index++)
        {
            (int y, int x) = Math.DivRem(index, Width);
            if (IsBorder(y, x, Alphas[index]))
                Edges.Add(new SubpixelEdge(new Vector2(x, y), new Vector2(x, y)));
        }
    }

    /// <summary>Whether one of the eight neighbours lies on the other side.</summary>
    public bool IsBorder(int y, int x, float value)
    {
        for (int row = Math.Max(y - 1, 0); row <= Math.Min(y + 1, Height - 1); row++)
        {
            for (int column = Math.Max(x - 1, 0); column <= Math.Min(x + 1, Width - 1); column++)
            {
                if ((row, column) != (y, x) && Alphas[column + (row * Width)] * value < 0f)
                    return true;
            }
        }

        return false;
    }
}
