using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Board.Match;

/// <summary>The effect for what a match of the chain has made.</summary>
[Designer]
public record struct EffectEntry(ChainId ChainId, ParticleEffect? Effect);
