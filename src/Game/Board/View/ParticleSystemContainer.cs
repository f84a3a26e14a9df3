using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Board.View;

/// <summary>Holds the effects of the board's scene.</summary>
public sealed class ParticleSystemContainer : BoardSceneComponent<ParticleSystemContainer>
{
    public bool TryGetReference(int id, [NotNullWhen(true)] out ParticleSystemReference? reference) => throw new NotImplementedException();

    /// <summary>The shared systems of an effect that has no pool.</summary>
    /// <exception cref="KeyNotFoundException">There is no such effect.</exception>
    public IReadOnlyList<ParticleSystem> GetSystems(int id) => throw new NotImplementedException();
}
