using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>
/// Lends objects that play an effect, for effects that are turned, moved or bound to something else. The others are played by
/// the <see cref="ParticleSystemManager"/>.
/// </summary>
public sealed class EffectPools : BoardSceneComponent<EffectPools>
{
    private const int AutoReturnAfterMs = 3000;
    private const int MaxCapacity = 32;

    private readonly Dictionary<ParticleEffect, PoolTemplate> m_templates = [];
    private readonly List<PrefabPool> m_pools = [];

    /// <summary>That of the present board scene, which gets it at the first call.</summary>
    public static EffectPools Current =>
        BoardScene.Container.ResolveOrDefault<EffectPools>() is { } pools && pools.Exists()
            ? pools
            : new SceneObject(nameof(EffectPools)).AddComponent<EffectPools>();

    /// <summary>Takes back all effects, before what they are bound to is destroyed with them.</summary>
    public static void RecallAll()
    {
        if (BoardScene.Container.ResolveOrDefault<EffectPools>() is not { } pools || !pools.Exists())
            return;
        foreach (PrefabPool pool in pools.m_pools)
            pool.RecallAllInstances();
    }

    /// <summary>Makes the objects that will be needed at the same time, so that none is made in the middle of the game.</summary>
    public void Prepare(ParticleEffect? effect, int capacity)
    {
        if (effect is not null && !m_templates.ContainsKey(effect))
            AddPool(effect, capacity);
    }

    /// <summary>An object whose reference is the particle system. It goes back by itself after some seconds.</summary>
    public PoolObject Rent(ParticleEffect effect)
    {
        Prepare(effect, 1);
        return PrefabPool.Rent(m_templates[effect]);
    }

    private void AddPool(ParticleEffect effect, int capacity)
    {
        PoolTemplate template = new(effect.Name, AutoReturnAfterMs, root =>
            root.CustomReference = ParticleSystem.Add(root.SceneObject, effect, SortingUtility.BoardEffect));
        m_templates.Add(effect, template);
        m_pools.Add(PrefabPool.Add(Transform, template, capacity, MaxCapacity));
    }
}
