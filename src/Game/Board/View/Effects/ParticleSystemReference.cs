using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Board.View;

/// <summary>An effect of the board under a number, made of several that play together. Its name begins with "particles/".</summary>
public sealed class ParticleSystemReference : DataAsset
{
    /// <summary>Unique among all effects of the board. Data may leave it out; it then follows from the name.</summary>
    [Designer]
    public int Id { get; set; }

    /// <summary>Noted with the items that play the effect, but never played.</summary>
    [Designer]
    public ParticleSystemReference? ShadowParticleSystemReference { get; set; }

    /// <summary>The first one leads.</summary>
    [Designer]
    public ParticleEffect[] Systems { get; set; } = [];

    /// <summary>Gives each play particle systems of its own, instead of bursts from shared ones.</summary>
    [Designer]
    public bool UsePrefabPool { get; set; }

    [Designer(Min = 0)]
    public int MinCapacity { get; set; }

    [Designer(Min = 0)]
    public int MaxCapacity { get; set; }

    protected override void OnLoaded()
    {
        if (Id == 0)
            Id = AnimatorHash.Of(Name) & int.MaxValue;
    }
}
