/*
 * Looks up the cells that hold the chain once, at the start, and lifts all the items in them, even
 * those of other chains.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Shows all items of a chain on the board.</summary>
public sealed class HighlightAllWithChainIdTutorial : ItemTutorial
{
    [Designer]
    public ChainId TargetChainId { get; set; }

    [Designer]
    public SlotArray AdditionalHighlightSlotsArray { get; set; } = new();

    public override void Start()
    {
        ShowContent();
        HighlightEach(SlotsWith(TargetChainId).Concat(SlotsOf(AdditionalHighlightSlotsArray.Slots)));
        base.Start();
    }
}
