using System.Numerics;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>RGBA bytes with straight alpha, rows from the top down.</summary>
internal sealed record Picture(int Width, int Height, byte[] Pixels)
{
    public Picture(int width, int height)
        : this(width, height, new byte[width * height * 4])
    {
    }

    public int IndexOf(int x, int y) => ((y * Width) + x) * 4;

    /// <summary>Copies the other picture in. Its outermost pixels are repeated into the margin, as far as there is room.</summary>
    public void Paste(Picture other, int left, int top, int margin)
    {
        for (int y = Math.Max(top - margin, 0); y < Math.Min(top + other.Height + margin, Height); y++)
        {
            int row = Math.Clamp(y - top, 0, other.Height - 1);
            for (int x = Math.Max(left - margin, 0); x < Math.Min(left + other.Width + margin, Width); x++)
            {
                int from = other.IndexOf(Math.Clamp(x - left, 0, other.Width - 1), row);
                other.Pixels.AsSpan(from, 4).CopyTo(Pixels.AsSpan(IndexOf(x, y)));
            }
        }
    }

    /// <param name="part">As <see cref="MeasureVisible"/> gives it.</param>
    public Picture Cut(Vector4 part)
    {
        Picture cut = new((int)part.Z, (int)part.W);
        int top = Height - (int)(part.Y + part.W);
        for (int y = 0; y < cut.Height; y++)
            Pixels.AsSpan(IndexOf((int)part.X, top + y), cut.Width * 4).CopyTo(cut.Pixels.AsSpan(cut.IndexOf(0, y)));
        return cut;
    }

    /// <summary>The picture at half its size.</summary>
    /// <param name="isColored">Clear pixels then have no say in the colour.</param>
    public Picture Halve(bool isColored)
    {
        Picture half = new(Math.Max(Width / 2, 1), Math.Max(Height / 2, 1));
        Span<int> corners = stackalloc int[4];
        for (int y = 0; y < half.Height; y++)
        {
            for (int x = 0; x < half.Width; x++)
            {
                (int right, int bottom) = (Math.Min((2 * x) + 1, Width - 1), Math.Min((2 * y) + 1, Height - 1));
                (corners[0], corners[1]) = (IndexOf(2 * x, 2 * y), IndexOf(right, 2 * y));
                (corners[2], corners[3]) = (IndexOf(2 * x, bottom), IndexOf(right, bottom));
                Average(corners, isColored, half.Pixels.AsSpan(half.IndexOf(x, y), 4));
            }
        }

        return half;
    }

    /// <summary>
    /// The smallest rectangle that shows all of the picture, with one clear pixel around it for a smooth edge: x and y
    /// from the bottom left, width, height.
    /// </summary>
    public Vector4 MeasureVisible()
    {
        (int left, int top, int right, int bottom) = (Width, Height, 0, 0);
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                if (Pixels[IndexOf(x, y) + 3] == 0)
                    continue;
                (left, top) = (Math.Min(left, x - 1), Math.Min(top, y - 1));
                (right, bottom) = (Math.Max(right, x + 2), Math.Max(bottom, y + 2));
            }
        }

        if (right == 0)
            return default;
        (left, top) = (Math.Max(left, 0), Math.Max(top, 0));
        (right, bottom) = (Math.Min(right, Width), Math.Min(bottom, Height));
        return new Vector4(left, Height - bottom, right - left, bottom - top);
    }

    private void Average(ReadOnlySpan<int> corners, bool isColored, Span<byte> result)
    {
        int alpha = 0;
        foreach (int corner in corners)
            alpha += Pixels[corner + 3];
        bool isWeighted = isColored && alpha > 0;
        int weights = isWeighted ? alpha : corners.Length;
        for (int c = 0; c < 3; c++)
        {
            int sum = weights / 2;
            foreach (int corner in corners)
                sum += Pixels[corner + c] * (isWeighted ? Pixels[corner + 3] : 1);
            result[c] = (byte)(sum / weights);
        }

        result[3] = (byte)((alpha + 2) / 4);
    }
}
