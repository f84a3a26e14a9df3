using System.Numerics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>An effect whose particles start turned as the caller wants.</summary>
public sealed class CustomParticleSystem : Component
{
    private readonly List<ParticleSystem> m_systems = [];

    /// <summary>Takes all particle systems on the object and below it.</summary>
    public void SetRefs()
    {
        m_systems.Clear();
        SceneObject.GetComponentsInChildren(m_systems, includeInactive: true);
    }

    /// <param name="startRotation">In degrees.</param>
    public void Play(Vector3 rootPosition, float startRotation)
    {
        if (m_systems.Count == 0)
            SetRefs();
        Transform.Position = rootPosition;
        foreach (ParticleSystem system in m_systems)
            system.OwnEffect().Rotation = startRotation;
        m_systems[0].Play();
    }
}
