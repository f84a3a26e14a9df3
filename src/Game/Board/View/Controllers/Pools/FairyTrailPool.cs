using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>Lends the sparks that follow what flies over the board. They play while they are lent.</summary>
public sealed class FairyTrailPool : RendererPool<FairyTrailPool, ParticleSystem>
{
    /// <summary>Set it when the component is added.</summary>
    public ParticleEffect Effect { get; set; } = null!;

    private protected override string Description => "Fairy trail";

    private protected override ParticleSystem Create(SceneObject owner)
    {
        ParticleSystem sparks = ParticleSystem.Add(owner, Effect);
        sparks.PlaysWhenEnabled = true;
        return sparks;
    }

    private protected override void Reset(ParticleSystem sparks)
    {
        sparks.IsEmissionEnabled = true;
        sparks.Transform.SetParent(Transform);
    }
}
