using System.Numerics;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Obstacles;

/// <summary>An obstacle that shows its hits with an effect of its own.</summary>
public sealed class Caravan : TemplateComponent<Caravan>
{
    [Designer]
    public int Level { get; set; }

    [Designer]
    public Vector3 Offset { get; set; }

    [Designer]
    public ParticleSystemReference? DamageParticle { get; set; }
}
