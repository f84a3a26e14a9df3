using System.Numerics;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>A smooth part of an outline, from one sharp corner to the next.</summary>
/// <param name="Points">The curve as short lines. The inside of the glyph is to their left.</param>
/// <param name="IsClosed">The stroke is a whole contour without a corner.</param>
/// <param name="Channels">One bit for each of red, green and blue that measures this stroke.</param>
internal sealed record Stroke(Vector2[] Points, bool IsClosed, int Channels)
{
    public Vector2 Min { get; } = Points.Aggregate(Vector2.Min);

    public Vector2 Max { get; } = Points.Aggregate(Vector2.Max);

    /// <summary>Whether some part of the stroke may be as near to the point as the other stroke is.</summary>
    public bool MayBeNearerThan(in StrokeDistance other, Vector2 point) =>
        other.MayBeFartherThan(Vector2.DistanceSquared(point, Vector2.Clamp(point, Min, Max)));

    public StrokeDistance Measure(Vector2 point)
    {
        StrokeDistance nearest = StrokeDistance.Farthest;
        for (int i = 1; i < Points.Length; i++)
        {
            Vector2 line = Points[i] - Points[i - 1];
            Vector2 toPoint = point - Points[i - 1];
            float share = Vector2.Dot(toPoint, line) / line.LengthSquared();
            Vector2 gap = toPoint - (line * Math.Clamp(share, 0f, 1f));
            float squared = gap.LengthSquared();
            if (!nearest.MayBeFartherThan(squared))
                continue;
            float side = ((line.X * toPoint.Y) - (line.Y * toPoint.X)) / line.Length();
            bool isBeyondEnd = !IsClosed && ((share < 0f && i == 1) || (share > 1f && i == Points.Length - 1));
            StrokeDistance found = new(squared, side, isBeyondEnd);
            if (found.IsNearerThan(nearest))
                nearest = found;
        }

        return nearest;
    }
}
