/*
 * Lets a developer hit slots by clicking and place power-ups on the board. OnLateUpdate registers
 * the component as the debug receiver of the current board view, which then hands its clicks to
 * OnClick. The Create methods take their slot from a variable that the options panel edits. Every
 * change to the board goes through BoardEditing.Edit, whose callback is given the session to work
 * on.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.App.Admin;

// What the options do to the board.
public sealed partial class InGameOptionsTabController : IProcessedSlotInputReceiver
{
    /// <summary>
    /// The layers that Create empties before it places an item, in this order.
    /// </summary>
    private static readonly Layer[] s_clearingOrder = [Layer.Default, Layer.Background, Layer.Foreground, Layer.Overlay];

    /// <summary>A click hits its slot once.</summary>
    public bool IsHammerMode { get; set; }

    /// <summary>A click hits its row and its column.</summary>
    public bool IsGunMode { get; set; }

    public static void CreateDisco() => Create(BoardEditing.Disco, "Int_Disco_Slot");

    public static void CreateBomb() => Create(BoardEditing.Bomb, "Int_Bomb_Slot");

    public static void CreatePropeller() => Create(BoardEditing.Propeller, "Int_Propeller_Slot");

    public static void CreateRocketH() => Create(BoardEditing.RocketH, "Int_RocketH_Slot");

    public static void CreateRocketV() => Create(BoardEditing.RocketV, "Int_RocketV_Slot");

    public void OnClick(int slot)
    {
        // Hammer mode wins if both modes are on. With neither, a click does nothing.
        if (IsHammerMode)
            BoardEditing.Edit(slot, session => HitOnce(session, slot));
        else if (IsGunMode)
            BoardEditing.Edit(slot, session => HitCross(session, slot));
    }

    /// <summary>
    /// Pointer down and end of hover are accepted and ignored. The other events throw, so input
    /// that this receiver isn't meant to get shows up at once.
    /// </summary>
    void IProcessedSlotInputReceiver.OnPointerDown(int slot)
    {
    }

    void IProcessedSlotInputReceiver.OnEndHover(int slot)
    {
    }

    void IProcessedSlotInputReceiver.OnBeginHover(int slot) => throw ClicksOnly();

    void IProcessedSlotInputReceiver.OnPointerUp() => throw ClicksOnly();

    void IProcessedSlotInputReceiver.OnRightClick(int slot) => throw ClicksOnly();

    void IProcessedSlotInputReceiver.OnBeginDrag(int slot) => throw ClicksOnly();

    void IProcessedSlotInputReceiver.OnEndDrag(int src, int? dst) => throw ClicksOnly();

    /// <summary>
    /// Set again on each late update because sessions and their board views come and go. A level
    /// that starts later is picked up without any notice to this component.
    /// </summary>
    protected override void OnLateUpdate() => GameSession.Current?.BoardViewManager?.DebugInputReceiver = this;

    /// <summary>
    /// Gives the receiver up, so that a disabled component no longer gets the clicks.
    /// </summary>
    protected override void OnDisabled() => GameSession.Current?.BoardViewManager?.DebugInputReceiver = null;

    private static NotSupportedException ClicksOnly() => new("A debug receiver gets nothing but clicks.");

    private static BombDamageDealer Dealer(GameSession session) => session.GetSystem<BombDamageDealer>()!;

    private static void HitOnce(GameSession session, int slot)
    {
        // A slot for which the board reports DisableReceiveBombDamage is left alone. Otherwise it
        // takes 1 damage.
        if (!session.BoardManager.AllItemFlags(slot, BoardFlags.DisableReceiveBombDamage))
            Dealer(session).ApplyBombDamageSingle(slot, 1, delayFallAfterDestroy: true);
    }

    private static void HitCross(GameSession session, int slot)
    {
        RangeParameters cross = new(DistanceType.Plus, 0, 10);
        // The damage runs on its own after the click. Nothing here waits for it to end.
        Dealer(session).ApplyBombDamage(slot, cross, 1, default, 0f, new BlastOptions()).Forget();
    }

    private static void Create(int templateId, string slotVariable)
    {
        // Read at the click, so a slot number changed in the panel counts for the next item
        // without rebuilding the options.
        int slot = Variable.Get<IntVariable>(slotVariable).Value;
        BoardEditing.Edit(slot, session =>
        {
            // A layer without an item is skipped. Layer.Default has to be emptied in any case,
            // since the new item goes there.
            foreach (Layer layer in s_clearingOrder)
            {
                if (session.BoardManager.TryGetItem(slot, layer, out Item item))
                    session.ItemManager.DestroyItem(item);
            }

            session.ItemManager.CreateItem(session.ItemDatabase.GetItemTemplate(templateId), new ItemAddress(slot, Layer.Default), isInternal: true);
        });
    }
}
