namespace Tallbrook.ContentBuilder.Art;

/// <summary>
/// Gives transparent pixels the colour of what is near them. The device blends neighbouring pixels of straight alpha,
/// and would draw the black of an empty pixel as a dark seam.
/// </summary>
internal static class EdgeColors
{
    /// <summary>Below this alpha a byte of colour is too coarse to be trusted, so it is smoothed as well.</summary>
    private const int LowestTrustedAlpha = 16;

    public static void Spread(Picture picture)
    {
        List<Level> levels = [Level.Of(picture)];
        while (levels[^1] is { Width: > 1 } or { Height: > 1 })
            levels.Add(levels[^1].Halve());

        for (int y = 0; y < picture.Height; y++)
        {
            for (int x = 0; x < picture.Width; x++)
            {
                int i = picture.IndexOf(x, y);
                if (picture.Pixels[i + 3] < LowestTrustedAlpha)
                    TakeColor(levels, x, y, picture.Pixels.AsSpan(i, 3));
            }
        }
    }

    private static void TakeColor(List<Level> levels, int x, int y, Span<byte> color)
    {
        for (int l = 1; l < levels.Count; l++)
        {
            Level level = levels[l];
            int i = (((y >> l) * level.Width) + (x >> l)) * 4;
            float weight = level.Sums[i + 3];
            if (weight < LowestTrustedAlpha)
                continue;
            for (int c = 0; c < 3; c++)
                color[c] = (byte)MathF.Round(level.Sums[i + c] / weight);
            return;
        }
    }

    /// <summary>Colours times alpha, and alpha, each summed over a square of pixels.</summary>
    private sealed record Level(int Width, int Height, float[] Sums)
    {
        public static Level Of(Picture picture)
        {
            Level level = new(picture.Width, picture.Height, new float[picture.Pixels.Length]);
            for (int i = 0; i < level.Sums.Length; i += 4)
            {
                float alpha = picture.Pixels[i + 3];
                for (int c = 0; c < 3; c++)
                    level.Sums[i + c] = picture.Pixels[i + c] * alpha;
                level.Sums[i + 3] = alpha;
            }

            return level;
        }

        public Level Halve()
        {
            int width = (Width + 1) / 2;
            int height = (Height + 1) / 2;
            Level half = new(width, height, new float[width * height * 4]);
            for (int y = 0; y < Height; y++)
            {
                for (int x = 0; x < Width; x++)
                {
                    int from = ((y * Width) + x) * 4;
                    int to = (((y / 2) * width) + (x / 2)) * 4;
                    for (int c = 0; c < 4; c++)
                        half.Sums[to + c] += Sums[from + c];
                }
            }

            return half;
        }
    }
}
