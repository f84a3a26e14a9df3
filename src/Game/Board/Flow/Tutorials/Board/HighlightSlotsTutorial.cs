using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Shows the items of some cells, until a tap or the timer ends it.</summary>
public sealed class HighlightSlotsTutorial : Tutorial
{
    [Designer]
    public SlotArray TargetSlotsArray { get; set; } = new();

    public override void Start()
    {
        ShowContent();
        HighlightEach(SlotsOf(TargetSlotsArray.Slots));
        base.Start();
    }
}
