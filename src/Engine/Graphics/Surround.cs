using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>Fills the window around the view: a quiet gradient with the view's soft shadow on it.</summary>
internal sealed class Surround
{
    /// <summary>Width of the shadow as a share of the window's height.</summary>
    private const float ShadowWidth = 0.025f;

    private static readonly Color s_top = Color.FromHex("#22344f");
    private static readonly Color s_bottom = Color.FromHex("#101a2a");
    private static readonly Color s_shadow = new(0f, 0f, 0f, 0.35f);

    private readonly Material m_material = new(Shaders.Sprite, "Surround");
    private readonly QuadMesh m_quads = new();
    private Vector2 m_windowSize;

    /// <summary>Paints in pixels of the window.</summary>
    public void Paint(GameView view, Painter painter)
    {
        if (m_windowSize != view.WindowSize)
        {
            m_windowSize = view.WindowSize;
            m_quads.Clear();
            Build(view);
        }

        m_quads.Paint(painter, new PaintState(m_material, Matrix4x4.Identity, Color.White));
    }

    private void Build(GameView view)
    {
        Vector2 min = view.Offset;
        Vector2 max = view.Offset + view.Size;
        float shadow = m_windowSize.Y * ShadowWidth;
        if (view.Size.X < m_windowSize.X)
        {
            AddBar(Vector2.Zero, new Vector2(min.X, m_windowSize.Y));
            AddBar(new Vector2(max.X, 0f), m_windowSize);
            AddShadow(new Vector2(min.X, 0f), new Vector2(min.X - shadow, m_windowSize.Y), isUpright: true);
            AddShadow(new Vector2(max.X, 0f), new Vector2(max.X + shadow, m_windowSize.Y), isUpright: true);
        }
        else if (view.Size.Y < m_windowSize.Y)
        {
            AddBar(Vector2.Zero, new Vector2(m_windowSize.X, min.Y));
            AddBar(new Vector2(0f, max.Y), m_windowSize);
            AddShadow(new Vector2(0f, min.Y), new Vector2(m_windowSize.X, min.Y - shadow), isUpright: false);
            AddShadow(new Vector2(0f, max.Y), new Vector2(m_windowSize.X, max.Y + shadow), isUpright: false);
        }
    }

    private void AddBar(Vector2 min, Vector2 max)
    {
        Color bottom = Color.Lerp(s_bottom, s_top, min.Y / m_windowSize.Y);
        Color top = Color.Lerp(s_bottom, s_top, max.Y / m_windowSize.Y);
        AddQuad(min, max, bottom, top, top, bottom);
    }

    /// <summary>Fades from the side of the first corner to that of the second.</summary>
    private void AddShadow(Vector2 from, Vector2 to, bool isUpright)
    {
        Color none = s_shadow.WithAlpha(0f);
        AddQuad(from, to, s_shadow, isUpright ? s_shadow : none, none, isUpright ? none : s_shadow);
    }

    private void AddQuad(Vector2 from, Vector2 to, Color first, Color second, Color third, Color fourth)
    {
        Span<Vertex> quad = m_quads.Add();
        quad[0] = new Vertex(new Vector3(from, 0f), first, default);
        quad[1] = new Vertex(new Vector3(from.X, to.Y, 0f), second, default);
        quad[2] = new Vertex(new Vector3(to, 0f), third, default);
        quad[3] = new Vertex(new Vector3(to.X, from.Y, 0f), fourth, default);
    }
}
