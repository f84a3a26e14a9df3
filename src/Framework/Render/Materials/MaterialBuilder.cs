/*
 * Turns a callback's settings into a finished material. The setters gather overrides in one shared
 * collection, and BuildMaterial clears it, runs the callback, resets a material to the default one
 * and applies the overrides on top. The material is the caller's old one if it still exists, or
 * else one from the pool that the owning factory also releases into.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>Collects the values of one material at a time.</summary>
public sealed class MaterialBuilder
{
    private readonly Material m_defaultMaterial;
    private readonly Pool<Material> m_pool;
    /// <summary>
    /// Shared by all builds of this builder, so a callback must not start another build on it: the
    /// inner one would clear what the outer one has set so far.
    /// </summary>
    private readonly PropertyOverrideCollection m_intermediateOverrides = new();

    internal MaterialBuilder(Material defaultMaterial, Pool<Material> pool)
    {
        m_defaultMaterial = defaultMaterial;
        m_pool = pool;
    }

    public void SetProperty(int id, float value) => m_intermediateOverrides.Add(new PropertyOverride(id, value));

    public void SetProperty(int id, Vector4 value) => m_intermediateOverrides.Add(new PropertyOverride(id, value));

    public void SetProperty(int id, Color value) => m_intermediateOverrides.Add(new PropertyOverride(id, value));

    public void SetProperty(int id, Texture? value) => m_intermediateOverrides.Add(new PropertyOverride(id, value));

    /// <summary>Leaves the property as the default material has it.</summary>
    public void UnsetProperty(int id) => m_intermediateOverrides.Remove(id);

    public void SetRenderQueue(int queue) => m_intermediateOverrides.RenderQueue = queue;

    public void UnsetRenderQueue() => m_intermediateOverrides.RenderQueue = null;

    internal Material BuildMaterial<T>(Material? oldMaterial, T context, MaterialBuilderDelegate<T>? builderMethod)
    {
        // Drops whatever was set outside a build, so that only the callback's values count.
        m_intermediateOverrides.Clear();
        try
        {
            builderMethod?.Invoke(this, context);
        }
        catch (Exception exception)
        {
            // The build goes on after a failure, with the overrides that were set before the
            // exception, so the caller still gets a material.
            EngineLog.Exception(new InvalidOperationException("MaterialBuilder: Failed to call 'builderMethod'.", exception));
        }

        // An existing material is rebuilt in place, so whoever holds a reference to it sees the
        // new values.
        Material material = oldMaterial.Exists() ? oldMaterial : TakeFromPool();
        // Must come before Apply: it resets what an earlier build changed, and after Apply it
        // would overwrite the new values.
        material.CopyPropertiesFrom(m_defaultMaterial);
        m_intermediateOverrides.Apply(material);
        m_intermediateOverrides.Clear();
        return material;
    }

    private Material TakeFromPool()
    {
        Material material = m_pool.Get();
        while (!material.Exists())
        {
            EngineLog.Warning("MaterialBuilder: Pool returned null material.");
            // A material that no longer exists is taken out of the pool before the next try, so
            // that it isn't lent again.
            m_pool.Remove(material);
            material = m_pool.Get();
        }

        return material;
    }
}
