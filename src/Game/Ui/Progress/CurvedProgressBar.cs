using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>A ribbon from one point towards another, bent sideways by a curve, with a cap where its fill ends.</summary>
public sealed class CurvedProgressBar : UiImage
{
    private const float Tiny = 0.00001f;

    /// <summary>How far the ribbon lies to the left of the straight way, in world units.</summary>
    public Curve Curve { get; set; } = Curve.Linear((0f, 0f), (1f, 1f));

    public Transform StartPoint { get; set; } = null!;

    public Transform EndPoint { get; set; } = null!;

    /// <summary>Its right is the ribbon's first direction.</summary>
    public Transform StartCap { get; set; } = null!;

    public Transform EndCap { get; set; } = null!;

    /// <summary>Half the ribbon's width as a share of the rect's height.</summary>
    public float Height { get; set; } = 0.05f;

    public int MaxSegments { get; set; } = 64;

    [PublicAPI]
    public float Progress
    {
        get => FillAmount;
        set => FillAmount = value;
    }

    /// <summary>The middle of the ribbon in the world.</summary>
    public Vector3 Evaluate(float t)
    {
        Vector3 way = EndPoint.Position - StartPoint.Position;
        Vector3 direction = Normalize(way);
        return StartPoint.Position + (way * t) + (Curve.Evaluate(t) * new Vector3(-direction.Y, direction.X, 0f));
    }

    /// <summary>Half the ribbon's width in the world.</summary>
    public float GetHeight() => RectTransform.Size.Y * Math.Abs(Transform.LossyScale.Y) * Height;

    protected override void OnEnabled() => MarkStale();

    protected override void OnChildrenChanged() => MarkStale();

    protected override void BuildMesh()
    {
        Mesh.Clear();
        Vector3 point = StartPoint.Position;
        if (FillAmount <= Tiny)
        {
            (EndCap.Position, EndCap.Rotation) = (point, StartCap.Rotation);
            return;
        }

        int count = (int)(FillAmount * MaxSegments);
        Quaternion heading = GetHeading(StartCap.ToWorldDirection(Vector3.UnitX));
        (Vertex Low, Vertex High) last = default;

        // The last cut lies at the place of the one before it, under the cap.
        for (int i = 0; count > 0 && i <= count; i++)
        {
            if (i < count)
            {
                Vector3 next = Evaluate((float)i / MaxSegments);
                (heading, point) = (i > 0 ? GetHeading(next - point) : heading, next);
            }

            (Vertex Low, Vertex High) cut = Cut(point, heading, (float)i / count);
            if (i > 0)
                ((ReadOnlySpan<Vertex>)[last.Low, last.High, cut.High, cut.Low]).CopyTo(Mesh.Add());
            last = cut;
        }

        (EndCap.Position, EndCap.Rotation) = (point, heading);
    }

    private static Vector3 Normalize(Vector3 way) => way.Length() <= Tiny ? Vector3.Zero : Vector3.Normalize(way);

    private static Quaternion GetHeading(Vector3 way) => Rotations.FromDegrees(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));

    private (Vertex Low, Vertex High) Cut(Vector3 point, Quaternion heading, float u)
    {
        Rect uv = Sprite?.UvRect ?? new Rect(0f, 0f, 1f, 1f);
        Vector3 up = Vector3.Transform(Vector3.UnitY, heading) * GetHeight();
        return (new Vertex(Transform.ToLocalPoint(point - up), Color, uv.Min + (uv.Size * new Vector2(u, 0f))),
            new Vertex(Transform.ToLocalPoint(point + up), Color, uv.Min + (uv.Size * new Vector2(u, 1f))));
    }
}
