using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Gives particle systems their materials whenever it is enabled.</summary>
public sealed class ParticleMaterialChanger : Component
{
    private ParticleMaterialSet[]? m_appliedSets;

    /// <summary>Changes after the first use take no effect.</summary>
    public ParticleMaterialSet[] ParticleMaterialSets { get; set; } = [];

    /// <summary>Begins a set for each system below, with its present material as the shadow.</summary>
    [PublicAPI]
    public void FetchAllDataInChildren()
    {
        List<ParticleSystem> systems = [];
        SceneObject.GetComponentsInChildren(systems, includeInactive: true);
        ParticleMaterialSets = [.. systems.Select(system => new ParticleMaterialSet(system, null, null, system.Material))];
    }

    protected override void OnEnabled()
    {
        if (m_appliedSets is null or [])
            m_appliedSets = [.. ParticleMaterialSets];

        foreach ((ParticleSystem system, Material? regular, Material? trail, Material? shadow) in m_appliedSets)
        {
            system.Materials.Clear();
            system.Materials.AddRange(new[] { regular, trail, shadow }.OfType<Material>());
        }
    }
}
