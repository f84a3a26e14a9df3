using System.Numerics;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>A line or a Bezier curve, by its control points.</summary>
internal sealed record Curve(Vector2[] Controls)
{
    /// <summary>How far the short lines may lie beside the curve, as a share of the font size.</summary>
    private const float Tolerance = 0.0003f;

    public Vector2 StartDirection => Vector2.Normalize(Controls.First(c => c != Controls[0]) - Controls[0]);

    public Vector2 EndDirection => Vector2.Normalize(Controls[^1] - Controls.Last(c => c != Controls[^1]));

    public Curve Reverse() => new([.. Controls.Reverse()]);

    /// <summary>The points of the short lines, without the first one.</summary>
    public IEnumerable<Vector2> Flatten()
    {
        float bend = 0f;
        for (int i = 2; i < Controls.Length; i++)
            bend = Math.Max(bend, (Controls[i] - (2f * Controls[i - 1]) + Controls[i - 2]).Length());
        int degree = Controls.Length - 1;
        int count = Math.Max(1, (int)MathF.Ceiling(MathF.Sqrt(bend * degree * (degree - 1) / (8f * Tolerance))));
        for (int i = 1; i < count; i++)
            yield return PointAt((float)i / count);
        yield return Controls[^1];
    }

    private Vector2 PointAt(float share)
    {
        Vector2[] points = [.. Controls];
        for (int left = points.Length - 1; left > 0; left--)
        {
            for (int i = 0; i < left; i++)
                points[i] = Vector2.Lerp(points[i], points[i + 1], share);
        }

        return points[0];
    }
}
