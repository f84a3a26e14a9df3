using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Runtime.CompilerServices;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Lends materials that differ from one default material in a few values. Each keeps its borrower until it comes back
/// through <see cref="Release"/>, so building it anew allocates nothing.
/// </summary>
public sealed class MaterialFactory
{
    private const int TemplateCapacity = 8;

    private static readonly ConditionalWeakTable<Material, MaterialFactory> s_customFactories = [];
    private static MaterialFactory? s_defaultFactory;
    private static MaterialFactory? s_maskFactory;
    private static MaterialFactory? s_maskableFactory;

    private readonly int m_id = Chance.Shared.Next(1000);
    private readonly Material m_defaultMaterial;
    private readonly Pool<Material> m_pool;
    private readonly MaterialBuilder m_builder;
    private int m_constructedMaterialCount;
    private int m_warningThreshold;

    private MaterialFactory(Material defaultMaterial, int initialCapacity)
    {
        m_defaultMaterial = defaultMaterial;
        m_warningThreshold = 8 * initialCapacity;
        m_pool = new Pool<Material>(ConstructMaterial, initialCapacity, this);
        m_builder = new MaterialBuilder(defaultMaterial, m_pool);
    }

    /// <summary>For ordinary sprites.</summary>
    public static MaterialFactory Default => GetOrCreate(ref s_defaultFactory, MaterialConstants.Norbel2DUnlitShader, 256);

    /// <summary>For sprites that write the stencil.</summary>
    public static MaterialFactory Mask => GetOrCreate(ref s_maskFactory, MaterialConstants.Norbel2DUnlitMaskShader, 32);

    /// <summary>For sprites that are tested against the stencil.</summary>
    public static MaterialFactory Maskable => GetOrCreate(ref s_maskableFactory, MaterialConstants.Norbel2DUnlitMaskableShader, 64);

    /// <summary>Whether the default material exists.</summary>
    public bool IsValid => m_defaultMaterial.Exists();

    /// <summary>The factory of a template material, which stays its default material.</summary>
    public static MaterialFactory FromDefaultMaterial(Material material) =>
        s_customFactories.GetValue(material, static m => new MaterialFactory(m, TemplateCapacity));

    /// <param name="oldMaterial">The borrower's material, which is made anew in place, or null to lend one.</param>
    /// <param name="builderMethod">A failure is logged and leaves the values that were set before it.</param>
    public Material BuildMaterial<T>(Material? oldMaterial, T context, MaterialBuilderDelegate<T>? builderMethod) =>
        m_builder.BuildMaterial(oldMaterial, context, builderMethod);

    /// <summary>Builds the material in the borrower's own variable.</summary>
    public void BuildMaterial<T>([NotNull] ref Material? material, T context, MaterialBuilderDelegate<T>? builderMethod) =>
        material = BuildMaterial(material, context, builderMethod);

    /// <summary>Ignores materials that aren't lent.</summary>
    public void Release(Material material)
    {
        if (material.Exists())
            m_pool.TryRelease(material);
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"MaterialFactory {m_id}");

    private static MaterialFactory GetOrCreate(ref MaterialFactory? factory, Shader shader, int capacity)
    {
        if (factory is not { IsValid: true })
            factory = new MaterialFactory(new Material(shader, shader.Name + "_Default"), capacity);
        return factory;
    }

    private Material ConstructMaterial()
    {
        if (++m_constructedMaterialCount > m_warningThreshold)
        {
            EngineLog.Warning(string.Create(
                CultureInfo.InvariantCulture,
                $"MaterialFactory has constructed {m_constructedMaterialCount} materials. "
                + $"This is above the warning threshold of {m_warningThreshold}. "
                + $"Consider increasing the initial capacity. Next warning at {m_warningThreshold * 2}"));
            m_warningThreshold *= 2;
        }

        return new Material(m_defaultMaterial);
    }
}
