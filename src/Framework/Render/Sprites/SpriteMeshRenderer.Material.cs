/*
 * Chooses, fills and releases the material that a sprite is drawn with. UpdateMaterial either
 * writes into the override material or asks a factory, chosen by atlas, template and mask mode, to
 * build an instance; the factory gets s_build, which leads back to Build for the shader
 * properties. The instance and the factory that built it are kept as a pair, because it must go
 * back to that same factory. The late update calls UpdateMaterial when the material is dirty, and
 * disabling the renderer releases the instance.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

public sealed partial class SpriteMeshRenderer
{
    private const int DrawnMaskQueue = 3000;

    /// <summary>
    /// Captures nothing, so one delegate serves all renderers; the renderer arrives as an argument.
    /// </summary>
    private static readonly MaterialBuilderDelegate<SpriteMeshRenderer> s_build = static (builder, renderer) => renderer.Build(builder);

    private Material? m_instanceMaterial;
    /// <summary>
    /// The factory that built m_instanceMaterial, and so the one to release it to.
    /// </summary>
    private MaterialFactory? m_lastUsedFactory;

    /// <summary>The material that is drawn with, or null while the renderer is disabled.</summary>
    public Material? RenderedMaterial => Material;

    public void UpdateMaterial()
    {
        m_isMaterialDirty = false;
        Version++;
        if (OverrideMaterial.Exists())
        {
            // Only texture and colour reach an override; mask, blending and transform are set by
            // Build, which doesn't run here.
            OverrideMaterial.Set(ShaderProperty.MainTexture, Sprite?.Texture);
            OverrideMaterial.Set(ShaderProperty.Color, Color);
            Material = OverrideMaterial;
            return;
        }

        MaterialFactory factory = ChooseFactory();
        // The release must come before the new factory is stored, since ReleaseMaterial reads the
        // old one from the field.
        if (factory != m_lastUsedFactory)
            ReleaseMaterial();
        m_lastUsedFactory = factory;
        Material = m_instanceMaterial = factory.BuildMaterial(m_instanceMaterial, this, s_build);
    }

    /// <summary>
    /// The order matters: a missing atlas wins over a template, and a template wins over the mask
    /// mode.
    /// </summary>
    private MaterialFactory ChooseFactory()
    {
        if (IsMissingAtlas)
            return MaterialFactory.Default;
        if (TemplateMaterial.Exists())
            return MaterialFactory.FromDefaultMaterial(TemplateMaterial);
        return MaskMode switch
        {
            MaskMode.None => MaterialFactory.Default,
            MaskMode.Mask or MaskMode.MaskOnly => MaterialFactory.Mask,
            _ => MaterialFactory.Maskable,
        };
    }

    private void ReleaseMaterial()
    {
        if (m_instanceMaterial is not null)
            m_lastUsedFactory?.Release(m_instanceMaterial);
        m_instanceMaterial = null;
        m_lastUsedFactory = null;
    }

    private void Build(MaterialBuilder builder)
    {
        // Without a texture, transform and blending are skipped too, but the mask mode below still
        // applies.
        if (Sprite?.Texture is { } texture)
        {
            builder.SetProperty(ShaderProperty.MainTexture, texture);
            SetTransform(builder);
            SetBlending(builder);
        }

        switch (MaskMode)
        {
            case MaskMode.None:
                builder.SetProperty(ShaderProperty.Color, Color);
                break;
            case MaskMode.Mask:
                builder.SetProperty(ShaderProperty.ColorMask, 255f);
                builder.SetRenderQueue(DrawnMaskQueue);
                WriteMask(builder);
                break;
            case MaskMode.MaskOnly:
                WriteMask(builder);
                break;
            case MaskMode.VisibleInsideMask:
                builder.SetProperty(ShaderProperty.Color, Color);
                TestMask(builder, StencilComparison.Equal);
                break;
            case MaskMode.VisibleOutsideMask:
                builder.SetProperty(ShaderProperty.Color, Color);
                TestMask(builder, StencilComparison.NotEqual);
                break;
            // ChooseFactory gives an unknown mode the maskable factory, so it is here that it
            // fails.
            default:
                throw new ArgumentOutOfRangeException(nameof(MaskMode), $"Unknown mask mode: {MaskMode}");
        }
    }

    private void SetTransform(MaterialBuilder builder)
    {
        Matrix4x4 transform = AdditionalTransform;
        if (transform.IsIdentity)
            return;
        // The rows go to four consecutive properties, so row 2 lands on AdditionalTransform0 + 2.
        builder.SetProperty(ShaderProperty.HasAdditionalTransform, 1f);
        for (int row = 0; row < 4; row++)
            builder.SetProperty(ShaderProperty.AdditionalTransform0 + row, transform.GetRow(row));
    }

    private void SetBlending(MaterialBuilder builder)
    {
        // An ordinary sprite is blended as its shader says.
        if (BlendType == BlendType.AlphaBlend)
            return;
        (BlendFactor source, BlendFactor destination) = BlendType switch
        {
            BlendType.Additive => (BlendFactor.SourceAlpha, BlendFactor.One),
            BlendType.PMA => (BlendFactor.One, BlendFactor.OneMinusSourceAlpha),
            _ => (BlendFactor.One, BlendFactor.Zero),
        };
        // With additive blending, a colour of 0.6 at alpha 0.5 over 0.4 gives 0.6 × 0.5 + 0.4 =
        // 0.7. Types not named above replace what lies beneath.
        builder.SetProperty(ShaderProperty.BlendSource, (float)source);
        builder.SetProperty(ShaderProperty.BlendDestination, (float)destination);
    }

    /// <summary>
    /// Sets just the channel's bit wherever the sprite is drawn: a channel of value 3 gives write
    /// mask 8, and the other bits stay.
    /// </summary>
    private void WriteMask(MaterialBuilder builder) =>
        SetStencil(builder, readMask: 0, writeMask: 1 << (int)MaskChannel, StencilComparison.Always, StencilOperation.Replace);

    /// <summary>
    /// Compares just the channel's bit and writes nothing. Equal passes where the bit is set,
    /// NotEqual where it is clear.
    /// </summary>
    private void TestMask(MaterialBuilder builder, StencilComparison comparison) =>
        SetStencil(builder, readMask: 1 << (int)MaskChannel, writeMask: 0, comparison, StencilOperation.Keep);

    private static void SetStencil(MaterialBuilder builder, int readMask, int writeMask, StencilComparison comparison, StencilOperation pass)
    {
        // The low eight bits of the reference are all set, so the masks alone pick the channel.
        builder.SetProperty(ShaderProperty.StencilReference, 255f);
        builder.SetProperty(ShaderProperty.StencilReadMask, readMask);
        builder.SetProperty(ShaderProperty.StencilWriteMask, writeMask);
        builder.SetProperty(ShaderProperty.StencilComparison, (float)comparison);
        builder.SetProperty(ShaderProperty.StencilPass, (float)pass);
        builder.SetProperty(ShaderProperty.StencilFail, (float)StencilOperation.Keep);
    }
}
