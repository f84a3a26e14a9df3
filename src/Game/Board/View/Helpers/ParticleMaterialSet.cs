using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Board.View;

/// <summary>The materials with which a particle system is drawn, one after the other.</summary>
public sealed record ParticleMaterialSet(ParticleSystem Vfx, Material? RegularMaterial, Material? TrailMaterial, Material? ShadowMaterial);
