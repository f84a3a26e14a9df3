using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Plays the board's effects.</summary>
public sealed class ParticleSystemManager : GameSystem<ParticleSystemManager>
{
    private const int AnySeed = -1;

    private ParticleSystemContainer m_particleSystemContainer = null!;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_particleSystemContainer = sceneContainer.Resolve<ParticleSystemContainer>();
    }

    /// <summary>Plays an effect to its end. Any number of plays may overlap.</summary>
    /// <param name="withChildren">Whether the parts of the effect play too.</param>
    /// <param name="seed">-1 for any. Effects with a pool heed neither the seed nor the colour.</param>
    /// <param name="color">In place of the effect's own.</param>
    /// <returns>Whether there is such an effect.</returns>
    public bool TryPlaySystemAt(int id, Vector3 position, bool withChildren = true, int seed = AnySeed, Color? color = null)
    {
        if (!m_particleSystemContainer.TryGetGroup(id, out ParticleGroup? group))
        {
            Log.Exception(new KeyNotFoundException($"Cannot find particle system reference with id {id}"));
            return false;
        }

        // What is only seen must not shift the random numbers that the board draws.
        group.PlayAt(position, withChildren, seed == AnySeed ? Chance.Shared.Next(10, 9999) : seed, color);
        return true;
    }

    /// <summary>Plays an effect after a while, unless the level has ended by then.</summary>
    /// <param name="delay">In seconds; null for at once.</param>
    public async Promise PlaySystemAfter(float? delay, int id, Vector3 position)
    {
        if (await Session.WaitAsync(delay ?? 0f))
            TryPlaySystemAt(id, position);
    }

    /// <inheritdoc cref="ParticleSystemContainer.GetSystems"/>
    [PublicAPI]
    public IReadOnlyList<ParticleSystem> GetSystems(int id) => m_particleSystemContainer.GetSystems(id);
}
