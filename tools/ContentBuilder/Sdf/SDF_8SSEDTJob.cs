using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>
/// Tells every cell the way to the nearest seed by passing what its neighbours know from row to row, there and back. A cell
/// may begin with the way to a seed anywhere around it, and with a long one where there is none.
/// </summary>
/// <param name="Grid">The ways in pixels; in the end as shares of the picture's diagonal.</param>
internal readonly record struct SDF_8SSEDTJob(Vector2[] Grid, int Width)
{
    private static readonly (int X, int Y)[] s_before = [(-1, 0), (0, -1), (-1, -1), (1, -1)];
    private static readonly (int X, int Y)[] s_after = [(1, 0), (0, 1), (-1, 1), (1, 1)];

    private int Height => Grid.Length / Width;

    public void Execute()
    {
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
                Compare(x, y, s_before);
            for (int x = Width - 1; x >= 0; x--)
                Compare(x, y, s_after.AsSpan(0, 1));
        }

        for (int y = Height - 1; y >= 0; y--)
        {
            for (int x = Width - 1; x >= 0; x--)
                Compare(x, y, s_after);
            for (int x = 0; x < Width; x++)
                Compare(x, y, s_before.AsSpan(0, 1));
        }

        float diagonal = new Vector2(Width, Height).Length();
        foreach (ref Vector2 way in Grid.AsSpan())
            way /= diagonal;
    }

    private void Compare(int x, int y, ReadOnlySpan<(int X, int Y)> neighbors)
    {
        ref Vector2 way = ref Grid[x + (y * Width)];
        foreach ((int offsetX, int offsetY) in neighbors)
        {
            (int column, int row) = (x + offsetX, y + offsetY);
            if (column < 0 || column >= Width || row < 0 || row >= Height)
                continue;
            Vector2 other = Grid[column + (row * Width)] + new Vector2(offsetX, offsetY);
            if (other.LengthSquared() < way.LengthSquared())
                way = other;
        }
    }
}
