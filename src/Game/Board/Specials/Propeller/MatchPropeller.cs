/*
 * Gives each item made from the template its own propeller data, filled with the two ranges set
 * here.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Specials;

/// <summary>Hits the cells around it, flies off and hits what is wanted most.</summary>
public sealed class MatchPropeller : TemplateComponent<MatchPropeller>, IInteractionComponent, IBoosterComponent
{
    [Designer]
    public bool CanSwapObstacles { get; set; }

    /// <summary>
    /// By default the take-off covers the propeller's cell and those directly beside it, the
    /// landing a single cell.
    /// </summary>
    [Designer]
    public RangeParameters TakeOffRange { get; set; } = RangeParameters.Manhattan_0_1;

    [Designer]
    public RangeParameters LandingRange { get; set; } = RangeParameters.Single;

    public bool InstantActivation => false;

    public override void RuntimeInitialize(Item item, ItemTemplate template, ItemManager itemManager, EventManager eventManager)
    {
        base.RuntimeInitialize(item, template, itemManager, eventManager);
        // The ranges are handed over once, so assigning another later reaches only items
        // initialized afterwards.
        itemManager.SetComponent(item, new MatchPropellerData(TakeOffRange, LandingRange));
    }
}
