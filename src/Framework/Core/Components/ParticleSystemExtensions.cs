using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Framework.Core;

public static class ParticleSystemExtensions
{
    private const int MostParticles = 128;

    /// <summary>Emits the effect's first burst once at a place in the world.</summary>
    /// <param name="color">In place of the effect's own start colour.</param>
    /// <param name="random">Varies the number of particles as the effect says; otherwise there are as many as can be.</param>
    /// <param name="seed">Added to the seed of a system that has one, or -1.</param>
    public static void BurstAt(this ParticleSystem system, Vector3 position, Color? color = null, bool random = false, int seed = -1)
    {
        if (system.Effect.Bursts is not [{ } burst, ..])
            return;
        float count = random ? burst.Count.Evaluate(0.5f, Chance.Shared.NextSingle()) : burst.Count.Max;
        system.Emit(
            Math.Clamp((int)MathF.Round(count, MidpointRounding.AwayFromZero), 0, MostParticles),
            new ParticleOverrides(position, Color: color, Seed: system.Seed + (seed == -1 ? 0 : seed)));
    }

    public static void SetEmissionEnabled(this ParticleSystem system, bool enabled) => system.IsEmissionEnabled = enabled;
}
