using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;

namespace Tallbrook.Board.Obstacles;

/// <summary>What wagons are made of. All pictures are as large as the whole wagon.</summary>
[Designer]
public sealed class WagonLook : DataAsset
{
    /// <summary>Fills the four cells, which stay taken when little of the wagon is left.</summary>
    public Sprite Yard { get; set; } = null!;

    public Sprite Bed { get; set; } = null!;

    public Sprite BrokenBed { get; set; } = null!;

    public Sprite Goods { get; set; } = null!;

    public Sprite Roof { get; set; } = null!;

    /// <summary>
    /// Moves the objects "body", "body/roof", "body/goods" and "body/broken". Has the states "Level1" to "Level3" and the trigger "Tap".
    /// </summary>
    public AnimatorController Motions { get; set; } = null!;

    public ParticleEffect TapEffect { get; set; } = null!;
}
