namespace Tallbrook.Board.Model.Components;

/// <summary>The effect of a blast that hits the item. A shadow of -1 is none.</summary>
public record struct BombParticleSystemData(
    int ParticleId, int ShadowParticleId, float ActivationDelay, bool InstantActivation) : IComponentData;
