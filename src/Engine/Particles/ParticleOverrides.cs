using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Particles;

/// <summary>What particles emitted on demand take instead of the effect's own values.</summary>
/// <param name="Position">Middle of the effect's shape in the world, in place of the emitter.</param>
/// <param name="Velocity">In the world.</param>
/// <param name="Seed">Of the first particle; the next ones have the numbers after it.</param>
public readonly record struct ParticleOverrides(
    Vector3? Position = null,
    Vector3? Velocity = null,
    Color? Color = null,
    int? Seed = null);
