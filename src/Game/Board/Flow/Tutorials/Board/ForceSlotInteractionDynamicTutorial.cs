using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

/// <summary>Has the player tap the item in a cell. If there is none, it shows nothing and swallows his next tap.</summary>
public sealed class ForceSlotInteractionDynamicTutorial : ForcedTapTutorial
{
    [Designer]
    private SlotXY m_targetSlot;

    [Designer]
    private Layer m_targetLayer;

    [Designer]
    public SlotArray AdditionalHighlightSlotsArray { get; set; } = new();

    /// <summary>A board that rests already wouldn't say so again.</summary>
    public override void BeginWaitForStabilization()
    {
        if (Session.StabilityManager.CascadeStable)
            Manager.TryContinueTutorials();
    }

    public override void Start() => RunDelayed(StartDelayMs, () =>
    {
        int slot = SlotOf(m_targetSlot);
        if (Session.BoardManager.CheckSlot(slot) && Session.BoardManager.TryGetItem(slot, m_targetLayer, out Item item))
            Present(slot, item, SlotsOf(AdditionalHighlightSlotsArray.Slots));
        else
            ListenToSlots(AllSlots(), (ref WillInteractItemEvent evt) => OnWillInteract(ref evt, default));
    });
}
