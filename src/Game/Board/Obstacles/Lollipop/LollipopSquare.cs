using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Obstacles;

/// <summary>Becomes a box of four cells with a jewel in each.</summary>
public sealed class LollipopSquare : TemplateComponent<LollipopSquare>
{
    [Designer]
    public Sprite? BackgroundSprite { get; set; }

    [Designer]
    public ChainId TargetChain { get; set; }

    [Designer]
    public WeightedItem[] SelectFrom { get; set; } = [];

    [Designer]
    public bool IsRandom { get; set; }
}
