/*
 * Keeps a list of particle systems for each effect and plays the first idle one, adding another
 * only when all are busy. Nothing is taken out, so a list grows to the largest number needed at
 * once.
 */
using System.Numerics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.App.Toybox;

/// <summary>Plays effects at places in the world, over and over with the same few objects.</summary>
internal sealed class BurstPool(int sortingLayer)
{
    private readonly Dictionary<ParticleEffect, List<ParticleSystem>> m_systems = [];

    public void Play(ParticleEffect effect, Vector3 place)
    {
        if (!m_systems.TryGetValue(effect, out List<ParticleSystem>? systems))
            m_systems.Add(effect, systems = []);
        ParticleSystem? idle = systems.Find(IsIdle);
        if (idle is null)
            systems.Add(idle = ParticleSystem.Add(new SceneObject(effect.Name), effect, sortingLayer));
        idle.Transform.Position = place;
        idle.Play();
    }

    /// <summary>
    /// Children are asked too, since they may outlast their parent; each must have a
    /// ParticleSystem.
    /// </summary>
    private static bool IsIdle(ParticleSystem system) =>
        !system.IsPlaying && system.Transform.Children.All(c => IsIdle(c.SceneObject.GetComponent<ParticleSystem>()!));
}
