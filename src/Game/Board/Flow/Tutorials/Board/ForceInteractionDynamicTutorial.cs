using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Has the player tap the first item of some chains, and waits for one if there is none yet.</summary>
public sealed class ForceInteractionDynamicTutorial : ForcedTapTutorial
{
    private Action? m_stopSavingTargets;

    [Designer]
    public ChainId[] TargetChainIds { get; set; } = [];

    /// <summary>It has looked in vain, and shows nothing.</summary>
    public bool IsWaitingForTarget { get; private set; }

    /// <summary>A target can't be used up before it has been shown.</summary>
    public override void BeginWaitForStabilization() => m_stopSavingTargets = Listen(
        (ref InteractSlotCommand evt) => evt.IsConsumed |= Session.BoardManager.TryGetItem(evt.Slot, Layer.Default, out Item item) && IsTarget(item),
        Priority.Critical);

    public override void Start() => RunDelayed(StartDelayMs, () =>
    {
        IsWaitingForTarget = !TryPresent();
        if (IsWaitingForTarget)
            Listen((ref CascadeStableEvent _) => RunDelayed(0, () => TryPresent()));
    });

    protected override void OnWillInteract(ref WillInteractItemEvent evt, Item target)
    {
        if (evt.Item.Equals(target) || !target.IsValid)
            base.OnWillInteract(ref evt, target);
    }

    private bool IsTarget(Item item) => TargetChainIds.Contains(new ChainId(item.Chain));

    private bool TryPresent()
    {
        if (PresentedSlot is not null || !Manager.IsLevelOpen)
            return false;
        foreach (int slot in AllSlots())
        {
            foreach (Item item in Session.BoardManager.GetSlotItems(slot))
            {
                if (!IsTarget(item))
                    continue;
                m_stopSavingTargets?.Invoke();
                IsWaitingForTarget = false;
                Present(slot, item, []);
                return true;
            }
        }

        return false;
    }
}
