using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Obstacles;

/// <summary>Four of these in a square become one box with a jewel in each cell.</summary>
public sealed class Lollipop : TemplateComponent<Lollipop>
{
    /// <summary>The jewels break with matches of this chain.</summary>
    [Designer]
    public ChainId TargetChain { get; set; }

    [Designer]
    public WeightedItem[] SelectFrom { get; set; } = [];
}
