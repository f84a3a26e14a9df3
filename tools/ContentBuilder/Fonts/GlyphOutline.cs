using System.Numerics;
using SkiaSharp;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>The outline of a glyph, cut at its corners. Lengths are shares of the font size, y points up.</summary>
internal sealed class GlyphOutline
{
    /// <summary>Cosine of the turn from which on two curves meet in a corner.</summary>
    private const float SmoothestCorner = 0.98f;

    /// <summary>Red with green, green with blue, blue with red: neighbours always share one channel.</summary>
    private static readonly int[] s_channelPairs = [0b011, 0b110, 0b101];

    /// <param name="path">With y downward.</param>
    /// <param name="scale">From the path's lengths to shares of the font size.</param>
    public GlyphOutline(SKPath path, float scale)
    {
        // Typefaces draw one stroke over the other; only the border of the whole counts.
        using SKPath border = path.Simplify();
        List<List<Curve>> contours = ReadContours(border, scale);
        Vector2[][] polygons = [.. contours.Select(c => c.SelectMany(curve => curve.Flatten()).ToArray())];
        Strokes =
        [
            .. contours.Zip(polygons).SelectMany(c => Cut(HasInsideOnLeft(c.Second, polygons) ? c.First : Reverse(c.First))),
        ];
        Min = Strokes.Aggregate(new Vector2(float.MaxValue), (min, s) => Vector2.Min(min, s.Min));
        Max = Strokes.Aggregate(new Vector2(float.MinValue), (max, s) => Vector2.Max(max, s.Max));
    }

    /// <summary>None for a space.</summary>
    public IReadOnlyList<Stroke> Strokes { get; }

    public Vector2 Min { get; }

    public Vector2 Max { get; }

    private static List<List<Curve>> ReadContours(SKPath path, float scale)
    {
        List<List<Curve>> contours = [];
        using SKPath.Iterator iterator = path.CreateIterator(forceClose: true);
        var points = new SKPoint[4];
        for (SKPathVerb verb = iterator.Next(points); verb != SKPathVerb.Done; verb = iterator.Next(points))
        {
            int count = verb switch
            {
                SKPathVerb.Line => 2,
                SKPathVerb.Quad => 3,
                SKPathVerb.Cubic => 4,
                SKPathVerb.Conic => throw new NotSupportedException("Glyphs can't be drawn with arcs."),
                _ => 0,
            };
            if (verb == SKPathVerb.Move)
                contours.Add([]);
            Vector2[] controls = [.. points.Take(count).Select(p => new Vector2(p.X, -p.Y) * scale)];
            if (controls.Distinct().Count() > 1)
                contours[^1].Add(new Curve(controls));
        }

        contours.RemoveAll(c => c.Count == 0);
        return contours;
    }

    private static List<Curve> Reverse(List<Curve> contour) => [.. contour.AsEnumerable().Reverse().Select(c => c.Reverse())];

    private static bool HasInsideOnLeft(Vector2[] polygon, Vector2[][] all)
    {
        int longest = Enumerable.Range(0, polygon.Length)
            .MaxBy(i => Vector2.DistanceSquared(polygon[i], polygon[(i + 1) % polygon.Length]));
        Vector2 start = polygon[longest];
        Vector2 end = polygon[(longest + 1) % polygon.Length];
        Vector2 left = Vector2.Normalize(new Vector2(start.Y - end.Y, end.X - start.X));
        return IsInside(((start + end) / 2f) + (left * 0.0005f), all);
    }

    private static bool IsInside(Vector2 point, Vector2[][] polygons)
    {
        bool isInside = false;
        foreach (Vector2[] polygon in polygons)
        {
            Vector2 start = polygon[^1];
            foreach (Vector2 end in polygon)
            {
                if ((start.Y > point.Y) != (end.Y > point.Y)
                    && point.X < start.X + ((end.X - start.X) * (point.Y - start.Y) / (end.Y - start.Y)))
                {
                    isInside = !isInside;
                }

                start = end;
            }
        }

        return isInside;
    }

    private static IEnumerable<Stroke> Cut(List<Curve> contour)
    {
        List<int> corners = [];
        for (int i = 0; i < contour.Count; i++)
        {
            Curve previous = contour[(i + contour.Count - 1) % contour.Count];
            if (Vector2.Dot(previous.EndDirection, contour[i].StartDirection) < SmoothestCorner)
                corners.Add(i);
        }

        if (corners.Count == 0 || contour.Count == 1)
        {
            yield return Join(contour, 0, contour.Count, isClosed: true, channels: 0b111);
            yield break;
        }

        // Both sides of a single corner need channels of their own, so the contour is cut in a smooth place too.
        if (corners.Count == 1)
            corners.Add((corners[0] + (contour.Count / 2)) % contour.Count);
        for (int i = 0; i < corners.Count; i++)
        {
            int length = (corners[(i + 1) % corners.Count] - corners[i] + contour.Count) % contour.Count;
            // The last stroke meets the first one again and must not have the same channels.
            int pair = i > 0 && i == corners.Count - 1 && i % 3 == 0 ? 1 : i % 3;
            yield return Join(contour, corners[i], length, isClosed: false, s_channelPairs[pair]);
        }
    }

    private static Stroke Join(List<Curve> contour, int first, int count, bool isClosed, int channels)
    {
        IEnumerable<Curve> curves = Enumerable.Range(first, count).Select(i => contour[i % contour.Count]);
        return new Stroke([contour[first].Controls[0], .. curves.SelectMany(c => c.Flatten())], isClosed, channels);
    }
}
