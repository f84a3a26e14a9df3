/*
 * Flattens up to three layers of property values into the form that drawing needs. Resolve resets
 * the fields and runs each layer through Apply, which sorts values by id into blending state, tint
 * parts, a transform or the arrays the shader declares. Painter then reads Tint, MainTexture and
 * Move, so Resolve has to come first. Material keeps one instance for itself and uses the shader's
 * shared BlockState when a renderer brings its own block, so that result lasts only until the next
 * such call.
 */
using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>What the values of a material come to when it is drawn. It is worked out in place, once per change.</summary>
internal sealed class MaterialState(Shader shader)
{
    private readonly Vector4[] m_values = new Vector4[shader.ValueIds.Length];
    private readonly Texture?[] m_textures = new Texture?[shader.TextureIds.Length];
    private Vector4 m_color;
    private Vector4 m_baseColor;
    private float m_alpha;
    /// <summary>
    /// The matrix rows are taken in whether or not this is set, so switch and rows may come in any
    /// order and from different layers.
    /// </summary>
    private bool m_hasTransform;
    private Matrix4x4 m_transform;
    private Vector3 m_offset;

    public Shader Shader => shader;

    public PixelState Pixels { get; private set; }

    /// <summary>Multiplies the vertex colours.</summary>
    public Vector4 Tint { get; private set; }

    /// <summary>Whether <see cref="Move"/> does anything.</summary>
    public bool MovesVertices => m_hasTransform || m_offset != Vector3.Zero;

    public Texture? MainTexture { get; private set; }

    /// <summary>In the order of <see cref="Shader.ValueIds"/>.</summary>
    public ReadOnlySpan<Vector4> Values => m_values;

    /// <summary>The textures besides the main one, in the order of <see cref="Shader.TextureIds"/>.</summary>
    public ReadOnlySpan<Texture?> Textures => m_textures;

    /// <param name="block">Values that take the place of the material's own.</param>
    public void Resolve(Material material, PropertyBlock? block)
    {
        // Apply touches only what a layer sets, so everything must go back to neutral first.
        // Otherwise values of the material resolved before would remain, as the shader's
        // BlockState serves one material after another.
        m_color = Vector4.One;
        m_baseColor = Vector4.One;
        m_alpha = 1f;
        m_transform = Matrix4x4.Identity;
        m_hasTransform = false;
        m_offset = Vector3.Zero;
        MainTexture = null;
        Pixels = PixelState.Default;
        Array.Clear(m_values);
        Array.Clear(m_textures);

        // Later layers overwrite earlier ones: shader defaults, then the material, then the block.
        Apply(shader.Defaults);
        Apply(material.Properties);
        if (block is not null)
            Apply(block);

        Tint = m_color * m_baseColor;
        // The multiplier scales alpha alone: alphas of 0.5 and 1 with a multiplier of 0.5 give
        // 0.25.
        Tint = Tint with { W = Tint.W * m_alpha };
        // Filled in after all layers, so a layer that sets the main texture to null hides the
        // texture of the layers below and ends up white.
        MainTexture ??= Texture.White;
    }

    /// <summary>The object's transform with what the material adds to it.</summary>
    public Matrix4x4 Move(in Matrix4x4 localToWorld)
    {
        // With row vectors the left matrix acts first, so the material's transform works in object
        // space. The offset is added to the finished translation and therefore counts in world
        // units, whatever the object's rotation or scale.
        Matrix4x4 moved = m_hasTransform ? m_transform * localToWorld : localToWorld;
        moved.Translation += m_offset;
        return moved;
    }

    private void Apply(PropertyBlock properties)
    {
        foreach ((int id, Vector4 value) in properties.Values)
            Apply(id, value);
        foreach ((int id, Texture? texture) in properties.Textures)
        {
            // The main texture never enters the array, and ids the shader doesn't list are
            // dropped.
            if (id == ShaderProperty.MainTexture)
                MainTexture = texture;
            else if (Array.IndexOf(shader.TextureIds, id) is >= 0 and int place)
                m_textures[place] = texture;
        }
    }

    private void Apply(int id, Vector4 value)
    {
        switch (id)
        {
            case ShaderProperty.Color:
                m_color = value;
                break;
            case ShaderProperty.BaseColor:
                m_baseColor = value;
                break;
            case ShaderProperty.AlphaMultiplier:
                m_alpha = value.X;
                break;
            case ShaderProperty.BlendSource:
                Pixels = Pixels with { Source = (BlendFactor)value.X };
                break;
            case ShaderProperty.BlendDestination:
                Pixels = Pixels with { Destination = (BlendFactor)value.X };
                break;
            case ShaderProperty.ColorMask:
                // Only the four channel bits are kept, so 255 becomes 15.
                Pixels = Pixels with { ColorMask = (byte)((int)value.X & PixelState.AllColors) };
                break;
            case ShaderProperty.StencilReference:
                Pixels = Pixels with { StencilReference = (byte)value.X };
                break;
            case ShaderProperty.StencilReadMask:
                Pixels = Pixels with { StencilReadMask = (byte)value.X };
                break;
            case ShaderProperty.StencilWriteMask:
                Pixels = Pixels with { StencilWriteMask = (byte)value.X };
                break;
            case ShaderProperty.StencilComparison:
                Pixels = Pixels with { StencilComparison = (StencilComparison)value.X };
                break;
            case ShaderProperty.StencilPass:
                Pixels = Pixels with { StencilPass = (StencilOperation)value.X };
                break;
            case ShaderProperty.StencilFail:
                Pixels = Pixels with { StencilFail = (StencilOperation)value.X };
                break;
            case ShaderProperty.HasAdditionalTransform:
                m_hasTransform = value.X != 0f;
                break;
            case >= ShaderProperty.AdditionalTransform0 and < ShaderProperty.AdditionalTransform0 + 4:
                // Each id carries one row: AdditionalTransform0 + 2 replaces row 2 and leaves the
                // others as they were.
                m_transform = m_transform.WithRow(id - ShaderProperty.AdditionalTransform0, value);
                break;
            case ShaderProperty.ShadowOffset:
                m_offset = value.AsVector3();
                break;
            default:
                // IndexOf gives -1 for an id the shader doesn't list, which fails the pattern, so
                // the value is ignored.
                if (Array.IndexOf(shader.ValueIds, id) is >= 0 and int place)
                    m_values[place] = value;
                break;
        }
    }
}
