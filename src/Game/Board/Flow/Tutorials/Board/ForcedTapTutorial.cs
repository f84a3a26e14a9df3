using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Points at an item and lets the player do nothing but tap it.</summary>
public abstract class ForcedTapTutorial : Tutorial
{
    protected const int StartDelayMs = 100;

    /// <summary>None until the item is shown.</summary>
    public int? PresentedSlot { get; private set; }

    protected void Present(int slot, Item target, IEnumerable<int> moreSlots)
    {
        PresentedSlot = slot;
        ShowContent();
        DisableAllSlots();
        EnableSlots(slot);

        // Swiped away, the item would leave the player with a cell that does nothing. So would one that falls or is destroyed.
        DisableAllSwipes();
        Listen((ref CascadeStableEvent _) =>
        {
            if (!target.IsValid || !Session.BoardManager.GetSlotItems(slot).Contains(target))
                Finish();
        });
        ListenToSlots([slot], (ref WillInteractItemEvent evt) => OnWillInteract(ref evt, target));
        HighlightEach(moreSlots.Prepend(slot));
        TutorialView.ShowHand().Position = Session.BoardViewManager.GetSlotWorldPosition(slot);
        TutorialView.PulseHand();
        base.Start();
    }

    /// <summary>Without a target nothing acts.</summary>
    protected virtual void OnWillInteract(ref WillInteractItemEvent evt, Item target)
    {
        evt.IsConsumed |= !target.IsValid;
        Finish();
    }
}
