using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Model.Components;

/// <summary>How the items glow.</summary>
public sealed class GlowEffect : TemplateComponent<GlowEffect>, IQuietComponent
{
    [Designer]
    private Material? m_material;

    private Material? m_instanceMaterial;

    [Designer]
    public float Scale { get; set; } = 1f;

    /// <summary>The light is as bright as the material has it, whatever this says.</summary>
    [Designer]
    public float GlowIntensity { get; set; } = 1f;

    [Designer]
    public Sprite? SDFSprite { get; set; }

    [Designer]
    public Color Color { get; set; } = Color.White;

    /// <summary>The component's own copy, so that changing it leaves the shared material alone.</summary>
    public Material? Material => m_instanceMaterial ??= m_material is null ? null : new Material(m_material);
}
