namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>How far a point is from a stroke; inside the glyph is positive.</summary>
/// <param name="Squared">The distance to the nearest point of the stroke, times itself.</param>
/// <param name="Side">The distance to the endless line through the nearest part of the stroke.</param>
/// <param name="IsBeyondEnd">The nearest point is a corner in which the stroke ends.</param>
internal readonly record struct StrokeDistance(float Squared, float Side, bool IsBeyondEnd)
{
    /// <summary>Two ways to the same corner differ by rounding.</summary>
    private const float Tolerance = 1e-5f;

    public static readonly StrokeDistance Farthest = new(1e9f, 0f, false);

    /// <summary>Lies on circles around a corner.</summary>
    public float Round => MathF.CopySign(MathF.Sqrt(Squared), Side);

    /// <summary>Goes on straight beyond a corner, so that two strokes together draw it sharp.</summary>
    public float Sharp => IsBeyondEnd ? Side : Round;

    /// <summary>Of two strokes that meet in the nearest corner, the one that faces the point decides.</summary>
    public bool IsNearerThan(in StrokeDistance other) =>
        other.MayBeFartherThan(Squared)
        && (Squared < other.Squared * (1f - Tolerance) || Math.Abs(Side) > Math.Abs(other.Side));

    public bool MayBeFartherThan(float squared) => squared <= Squared * (1f + Tolerance);
}
