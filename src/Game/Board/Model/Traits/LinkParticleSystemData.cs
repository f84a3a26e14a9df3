namespace Tallbrook.Board.Model.Components;

/// <summary>The effect of a match beside the item. A shadow of -1 is none.</summary>
public record struct LinkParticleSystemData(
    int ParticleId, int ShadowParticleId, bool InstantActivation, float ActivationDelay) : IComponentData;
