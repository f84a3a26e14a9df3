using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Framework.Render;

/// <param name="EnabledParticleColor">Multiplies the colours of the particles after they faded in.</param>
public readonly record struct ParticleSystemFadeReference(
    ParticleSystem ParticleSystem, Color EnabledParticleColor, Color DisabledParticleColor);
