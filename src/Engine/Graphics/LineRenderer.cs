using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// Draws a band with round corners along points in the object's own space. A line that ends where it began is closed.
/// </summary>
public sealed partial class LineRenderer : Renderer
{
    private readonly List<Vector3> m_points = [];
    private readonly Mesh m_mesh = new("line");
    private bool m_isStale;
    private bool m_isLoop;
    private bool m_isTiled;
    private float m_width = 0.1f;

    public Color Color { get; set; } = Color.White;

    /// <summary>Laid once along the line, with its upper edge to the left of the way, in place of the material's texture.</summary>
    public Sprite? Sprite
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Joins the last point to the first.</summary>
    public bool IsLoop
    {
        get => m_isLoop;
        set => Set(ref m_isLoop, value);
    }

    /// <summary>Repeats the texture after each width of length; otherwise it is stretched once over all of the line.</summary>
    public bool IsTiled
    {
        get => m_isTiled;
        set => Set(ref m_isTiled, value);
    }

    public float Width
    {
        get => m_width;
        set => Set(ref m_width, value);
    }

    public IReadOnlyList<Vector3> Points => m_points;

    public override Bounds LocalBounds
    {
        get
        {
            Refresh();
            return m_mesh.Bounds;
        }
    }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        m_points.Clear();
        m_points.AddRange(points);
        m_isStale = true;
    }

    public void SetPoint(int index, Vector3 point)
    {
        m_points[index] = point;
        m_isStale = true;
    }

    protected internal override void Paint(Painter painter, int materialIndex)
    {
        Refresh();
        painter.Paint(new PaintState(Materials[materialIndex], Transform.LocalToWorld, Color, Sprite?.Texture, PropertyBlock), m_mesh);
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        m_isStale = true;
    }
}
