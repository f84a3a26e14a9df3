using System.Numerics;
using Tallbrook.ContentBuilder.Art;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>
/// The distances from the texels around a glyph to its outline. Red, green and blue measure different strokes, so that
/// their median has sharp corners; alpha is the plain distance.
/// </summary>
internal sealed class DistanceField
{
    /// <summary>How far median and plain distance may differ beside a corner, in texels.</summary>
    private const float LargestDifference = 0.5f;

    private static readonly (int X, int Y)[] s_neighbours = [(1, 0), (0, 1), (1, 1), (-1, 1)];

    private readonly Vector4[] m_distances;

    /// <param name="texelsPerSize">Texels for one font size.</param>
    /// <param name="reach">The farthest distance that is kept, as a share of the font size.</param>
    public DistanceField(GlyphOutline outline, float texelsPerSize, float reach)
    {
        Vector2 min = Vector2.Round((outline.Min - new Vector2(reach)) * texelsPerSize, MidpointRounding.ToNegativeInfinity);
        Vector2 max = Vector2.Round((outline.Max + new Vector2(reach)) * texelsPerSize, MidpointRounding.ToPositiveInfinity);
        Corner = min / texelsPerSize;
        (Width, Height) = ((int)(max.X - min.X), (int)(max.Y - min.Y));
        m_distances = new Vector4[Width * Height];
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                Vector4 distances = Measure(outline, (min + new Vector2(x + 0.5f, y + 0.5f)) / texelsPerSize);
                m_distances[(y * Width) + x] = Vector4.Clamp(distances, new Vector4(-reach), new Vector4(reach));
            }
        }

        SmoothFalseEdges(LargestDifference / texelsPerSize);
        Picture = Draw(reach);
    }

    /// <summary>The lower left corner of the picture, from the origin of the glyph.</summary>
    public Vector2 Corner { get; }

    public int Width { get; }

    public int Height { get; }

    public Picture Picture { get; }

    private static Vector4 Measure(GlyphOutline outline, Vector2 point)
    {
        StrokeDistance red = StrokeDistance.Farthest;
        StrokeDistance green = StrokeDistance.Farthest;
        StrokeDistance blue = StrokeDistance.Farthest;
        foreach (Stroke stroke in outline.Strokes)
        {
            bool isRed = (stroke.Channels & 1) != 0 && stroke.MayBeNearerThan(red, point);
            bool isGreen = (stroke.Channels & 2) != 0 && stroke.MayBeNearerThan(green, point);
            bool isBlue = (stroke.Channels & 4) != 0 && stroke.MayBeNearerThan(blue, point);
            if (!isRed && !isGreen && !isBlue)
                continue;
            StrokeDistance distance = stroke.Measure(point);
            if (isRed && distance.IsNearerThan(red))
                red = distance;
            if (isGreen && distance.IsNearerThan(green))
                green = distance;
            if (isBlue && distance.IsNearerThan(blue))
                blue = distance;
        }

        StrokeDistance nearest = red.IsNearerThan(green) ? red : green;
        nearest = blue.IsNearerThan(nearest) ? blue : nearest;
        return new Vector4(red.Sharp, green.Sharp, blue.Sharp, nearest.Round);
    }

    private static float Median(Vector4 v) => Math.Max(Math.Min(v.X, v.Y), Math.Min(Math.Max(v.X, v.Y), v.Z));

    /// <summary>
    /// Channels that change places between two texels can show an edge where there is none. Such texels get the plain
    /// distance in all channels.
    /// </summary>
    private void SmoothFalseEdges(float largestDifference)
    {
        List<int> faulty = [];
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                int i = (y * Width) + x;
                foreach ((int dx, int dy) in s_neighbours)
                {
                    if (x + dx < 0 || x + dx >= Width || y + dy >= Height)
                        continue;
                    int j = i + (dy * Width) + dx;
                    if (ShowsFalseEdge(m_distances[i], m_distances[j], largestDifference))
                        faulty.Add(Math.Abs(m_distances[i].W) > Math.Abs(m_distances[j].W) ? i : j);
                }
            }
        }

        foreach (int i in faulty)
            m_distances[i] = new Vector4(m_distances[i].W);
    }

    private static bool ShowsFalseEdge(Vector4 from, Vector4 to, float largestDifference)
    {
        for (float share = 0f; share <= 1f; share += 0.125f)
        {
            Vector4 between = Vector4.Lerp(from, to, share);
            float median = Median(between);
            if ((median > 0f) != (between.W > 0f) && Math.Abs(between.W) > largestDifference)
                return true;
        }

        return false;
    }

    private Picture Draw(float reach)
    {
        Picture picture = new(Width, Height);
        for (int i = 0; i < m_distances.Length; i++)
        {
            int target = picture.IndexOf(i % Width, Height - 1 - (i / Width));
            for (int c = 0; c < 4; c++)
                picture.Pixels[target + c] = (byte)MathF.Round((0.5f + (m_distances[i][c] / (2f * reach))) * 255f);
        }

        return picture;
    }
}
