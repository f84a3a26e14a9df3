using System.Numerics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Graphics;

/// <summary>Fills the window around the view with the view's own light: its picture, mirrored at the edges, soft and dark.</summary>
internal sealed class Surround
{
    /// <summary>In about so long the margins follow a change, so that a flash is no more than a slow glow.</summary>
    private const double ChangeSeconds = 0.5;

    /// <summary>All in one frame would hold that up where software draws.</summary>
    private const int CopiesPerFrame = 2;

    /// <summary>How much wider the picture is outside the view than in it.</summary>
    private const float Stretch = 3f;

    /// <summary>Width of the view's shadow as a share of the window's height.</summary>
    private const float ShadowWidth = 0.03f;

    private static readonly Color s_light = Color.FromHex("#60809f");
    private static readonly Color s_dim = Color.FromHex("#394c5f");

    /// <summary>The view is copied from one to the next, smaller and larger again, which leaves no details.</summary>
    private readonly RenderTexture[] m_copies =
        [.. new[] { 32, 16, 8, 4, 8, 16 }.Select(static width => new RenderTexture("copy", width, 2 * width))];

    private readonly Material m_material = new(Shaders.Sprite, "Surround");
    private readonly QuadMesh m_whole = new();
    private readonly QuadMesh m_margins = new();
    private Vector2 m_windowSize;
    private int m_copyCount;
    private double m_pictureTime = double.NegativeInfinity;

    public Surround() => m_whole.Add(new Rect(-1f, -1f, 2f, 2f), new Rect(0f, 0f, 1f, 1f), Color.White);

    public RenderTexture Picture { get; } = new("surround", 32, 64);

    /// <summary>Paints in pixels of the window.</summary>
    public void Paint(GameView view, Painter painter)
    {
        // Around the first frames it stays black.
        if (m_pictureTime < 0.0)
            return;
        if (m_windowSize != view.WindowSize)
        {
            m_windowSize = view.WindowSize;
            m_margins.Clear();
            Build(view);
        }

        m_margins.Paint(painter, new PaintState(m_material, Matrix4x4.Identity, Color.White, Picture));
    }

    /// <summary>Paints what the <see cref="Picture"/> takes over from the copies, once all are made.</summary>
    public bool TryFollow(Painter painter)
    {
        if (m_copyCount < m_copies.Length)
            return false;
        m_copyCount = 0;
        double now = EngineHost.Current.Clock.UnscaledTime;
        Color tint = Color.White.WithAlpha((float)Math.Min((now - m_pictureTime) / ChangeSeconds, 1.0));
        m_pictureTime = now;
        m_whole.Paint(painter, new PaintState(m_material, Matrix4x4.Identity, tint, m_copies[^1]));
        return true;
    }

    /// <summary>Makes the next copies, between two frames.</summary>
    public void Copy(GameView view, IGraphicsDevice device)
    {
        for (int end = m_copyCount + CopiesPerFrame; m_copyCount < end; m_copyCount++)
        {
            RenderTexture? source = m_copyCount == 0 ? null : m_copies[m_copyCount - 1];
            Rect area = source is null ? new Rect(view.Offset, view.Size) : new Rect(0f, 0f, source.Width, source.Height);
            device.Copy(source, area, m_copies[m_copyCount]);
        }
    }

    private void Build(GameView view)
    {
        bool isBeside = view.Size.X < m_windowSize.X;
        (float start, float length, float end) = isBeside
            ? (view.Offset.X, view.Size.X, m_windowSize.X)
            : (view.Offset.Y, view.Size.Y, m_windowSize.Y);
        AddMargin(start, -start);
        AddMargin(start + length, end - start - length);

        void AddMargin(float edge, float width)
        {
            float shadow = MathF.CopySign(Math.Min(m_windowSize.Y * ShadowWidth, Math.Abs(width)), width);
            AddPart(edge, 0f, shadow, s_dim, s_light);
            AddPart(edge, shadow, width, s_light, s_dim);
        }

        void AddPart(float edge, float from, float to, Color near, Color far)
        {
            Span<Vertex> quad = m_margins.Add();
            quad[0] = Corner(edge, from, 0f, near);
            quad[1] = Corner(edge, from, 1f, near);
            quad[2] = Corner(edge, to, 1f, far);
            quad[3] = Corner(edge, to, 0f, far);
        }

        Vertex Corner(float edge, float distance, float across, Color color)
        {
            float uv = (edge - start - (distance / Stretch)) / length;
            return isBeside
                ? new Vertex(new Vector3(edge + distance, across * m_windowSize.Y, 0f), color, new Vector2(uv, across))
                : new Vertex(new Vector3(across * m_windowSize.X, edge + distance, 0f), color, new Vector2(across, uv));
        }
    }
}
