using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>The light around one graphic, on its way from one look to another or at its end.</summary>
internal sealed class Glow
{
    private readonly Material m_material = new(Shaders.Glow);
    private readonly Material m_startMaterial = new(Shaders.Glow);
    private Material m_endMaterial = null!;
    private Color m_startColor;
    private Color m_endColor;
    private float m_progress;

    public GraphicHandle Graphic { get; private set; }

    public SpriteMeshRenderer Renderer { get; private set; } = null!;

    public bool IsFading => m_progress < 1f;

    /// <summary>Whether the glow has no purpose any more once it has faded.</summary>
    public bool EndsWhenFaded { get; private set; }

    public void Begin(GraphicHandle graphic, SpriteMeshRenderer renderer, Material material)
    {
        Graphic = graphic;
        Renderer = renderer;
        m_material.CopyPropertiesFrom(material);
        renderer.OverrideMaterial = m_material;
    }

    /// <summary>Sets out from what is seen now.</summary>
    public void FadeTo(Color color, Material material, bool endsWhenFaded = false)
    {
        m_startMaterial.CopyPropertiesFrom(m_material);
        m_startColor = Renderer.Color;
        m_endMaterial = material;
        m_endColor = color;
        m_progress = 0f;
        EndsWhenFaded = endsWhenFaded;
    }

    /// <param name="share">Of the whole way.</param>
    public void Advance(float share)
    {
        m_progress = Math.Min(m_progress + share, 1f);
        m_material.Interpolate(m_startMaterial, m_endMaterial, m_progress);
        Renderer.Color = Color.Lerp(m_startColor, m_endColor, m_progress);
        // It has to write its picture and colour again.
        Renderer.OverrideMaterial = m_material;
    }
}
