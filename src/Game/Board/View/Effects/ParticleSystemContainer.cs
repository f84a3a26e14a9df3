using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Holds the effects of the board's scene.</summary>
public sealed class ParticleSystemContainer : BoardSceneComponent<ParticleSystemContainer>
{
    private readonly Dictionary<int, ParticleGroup> m_groups = [];
    private readonly Dictionary<int, PoolTemplate> m_templates = [];

    /// <summary>What plays the effect: one group for everybody, or a new one if the effect has a pool.</summary>
    public bool TryGetGroup(int id, [NotNullWhen(true)] out ParticleGroup? group)
    {
        if (m_templates.TryGetValue(id, out PoolTemplate? template))
        {
            group = (ParticleGroup)PrefabPool.Rent(template).CustomReference!;
            return true;
        }

        return m_groups.TryGetValue(id, out group);
    }

    /// <summary>The effect's shared group. That there is none is logged.</summary>
    [PublicAPI]
    public bool TryGetReference(int id, [NotNullWhen(true)] out ParticleGroup? psRef)
    {
        if (!m_groups.TryGetValue(id, out psRef))
            Log.Exception(new KeyNotFoundException($"PS with id {id} not found"));
        return psRef is not null;
    }

    /// <summary>The shared systems of an effect. Those of an effect with a pool only show what it is made of.</summary>
    /// <exception cref="KeyNotFoundException">There is no such effect.</exception>
    public IReadOnlyList<ParticleSystem> GetSystems(int id) =>
        m_groups.TryGetValue(id, out ParticleGroup? group) ? group.Systems : throw new KeyNotFoundException("PS with id not found");

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (ParticleSystemReference reference in EngineHost.Current.Assets.GetAll<ParticleSystemReference>("particles"))
        {
            if (reference.UsePrefabPool)
                AddPool(reference);
            m_groups.Add(reference.Id, ParticleGroup.Add(new SceneObject(reference.Name, Transform, isActive: false), reference));
        }
    }

    private void AddPool(ParticleSystemReference reference)
    {
        PoolTemplate template = new(reference.Name, PrefabPool.NeverReturn, root =>
            root.CustomReference = ParticleGroup.Add(root.SceneObject, reference, root));
        m_templates.Add(reference.Id, template);
        PrefabPool.Add(Transform, template, reference.MinCapacity, reference.MaxCapacity);
    }
}
