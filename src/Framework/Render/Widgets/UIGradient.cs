using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

/// <summary>Tints the graphic on its object from one colour to another.</summary>
public sealed class UIGradient : Component, IMeshEffect
{
    private const float SmallestSize = 0.001f;

    private bool m_isForced;

    /// <summary>At the top, for an angle of 0.</summary>
    public Color Color1 { get; set; } = Color.White;

    /// <summary>At the bottom, for an angle of 0.</summary>
    public Color Color2 { get; set; } = Color.White;

    /// <summary>In degrees; at 90 the first colour is on the right.</summary>
    public float Angle { get; set; }

    /// <summary>Measures the angle in a square that is stretched with the graphic.</summary>
    public bool IgnoreRatio { get; set; } = true;

    /// <summary>Also shows while the gradient is disabled, until the graphic changes again.</summary>
    public void SetColors(Color color1, Color color2)
    {
        Color1 = color1;
        Color2 = color2;
        m_isForced = true;
        SceneObject.GetComponent<UiGraphic>()?.MarkStale();
    }

    void IMeshEffect.ModifyMesh(UiGraphic graphic)
    {
        if (!Enabled && !m_isForced)
            return;
        m_isForced = false;
        Rect rect = graphic.RectTransform.Rect;
        // A text may have no width of its own.
        Vector2 size = Vector2.Max(rect.Size, new Vector2(SmallestSize));
        Vector2 direction = GetDirection(size);
        foreach (ref Vertex vertex in graphic.Mesh.Vertices)
        {
            Vector2 place = ((new Vector2(vertex.Position.X, vertex.Position.Y) - rect.Min) / size) - new Vector2(0.5f);
            vertex.Color *= Color.Lerp(Color2, Color1, Math.Clamp(Vector2.Dot(direction, place) + 0.5f, 0f, 1f));
        }
    }

    /// <summary>From the second colour to the first.</summary>
    private Vector2 GetDirection(Vector2 size)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(Angle));
        return IgnoreRatio ? new Vector2(sin, cos) : Vector2.Normalize(new Vector2(sin, cos * size.Y / size.X));
    }
}
