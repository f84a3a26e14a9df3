using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// A shader with values for its properties. Blending, colour mask and stencil are properties too, so that every
/// renderer of the material follows them.
/// </summary>
public sealed class Material : EngineObject
{
    private readonly MaterialState m_state;
    private int m_stateVersion = -1;

    public Material(Shader shader, string? name = null)
    {
        Shader = shader;
        m_state = new MaterialState(shader);
        Name = name ?? shader.Name;
    }

    /// <summary>A copy with the same shader, render queue and values.</summary>
    public Material(Material other)
        : this(other.Shader, other.Name)
    {
        CopyPropertiesFrom(other);
    }

    public Shader Shader { get; }

    public PropertyBlock Properties { get; } = new();

    /// <summary>-1 for the shader's own.</summary>
    public int RenderQueue { get; set; } = -1;

    /// <summary>Grows with every change of a value.</summary>
    internal int Version => Shader.Defaults.Version + Properties.Version;

    internal int EffectiveRenderQueue => RenderQueue < 0 ? Shader.RenderQueue : RenderQueue;

    public Vector4 GetVector(int id) =>
        Properties.TryGet(id, out Vector4 value) || Shader.Defaults.TryGet(id, out value) ? value : ShaderProperty.UnsetValue(id);

    public float GetFloat(int id) => GetVector(id).X;

    public Color GetColor(int id) => (Color)GetVector(id);

    public Texture? GetTexture(int id) =>
        Properties.TryGet(id, out Texture? texture) || Shader.Defaults.TryGet(id, out texture) ? texture : null;

    public void Set(int id, Vector4 value) => Properties.Set(id, value);

    public void Set(int id, float value) => Properties.Set(id, value);

    public void Set(int id, Texture? texture) => Properties.Set(id, texture);

    public void CopyPropertiesFrom(Material other)
    {
        RenderQueue = other.RenderQueue;
        Properties.CopyFrom(other.Properties);
    }

    /// <summary>Sets every number and colour that one of the two has set to the value between theirs.</summary>
    public void Interpolate(Material from, Material to, float amount)
    {
        foreach ((int id, _) in from.Properties.Values)
            Set(id, Vector4.Lerp(from.GetVector(id), to.GetVector(id), amount));
        foreach ((int id, _) in to.Properties.Values)
        {
            if (!from.Properties.TryGet(id, out Vector4 _))
                Set(id, Vector4.Lerp(from.GetVector(id), to.GetVector(id), amount));
        }
    }

    /// <summary>What the material is drawn with, under the values of one renderer. Valid until the next call.</summary>
    internal MaterialState Resolve(PropertyBlock? block)
    {
        if (block is not null)
        {
            Shader.BlockState.Resolve(this, block);
            return Shader.BlockState;
        }

        if (m_stateVersion != Version)
        {
            m_state.Resolve(this, null);
            m_stateVersion = Version;
        }

        return m_state;
    }
}
