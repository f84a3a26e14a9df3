using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Has other bursts for each level of an obstacle.</summary>
public sealed class MultiLevelParticleController : Component
{
    public IReadOnlyList<ParticleLevel> Levels { get; set; } = [];

    /// <summary>Plays nothing for a level that it lacks.</summary>
    public void Play(int level, Vector3 rootPosition)
    {
        foreach (ParticleEntry entry in Levels.ElementAtOrDefault(level)?.Particles ?? [])
            entry.Particle.BurstAt(rootPosition + entry.Offset);
    }

    [PublicAPI]
    public float GetLevelStartPercentage(int level) => Levels.ElementAtOrDefault(level)?.StartPercentage ?? 0f;
}

/// <param name="StartPercentage">How far the obstacle's animation has come when the bursts are due.</param>
public sealed record ParticleLevel(IReadOnlyList<ParticleEntry> Particles, float StartPercentage);

public readonly record struct ParticleEntry(ParticleSystem Particle, Vector3 Offset);
