/*
 * Turns squares of four loose lollipops into single box items and decides what happens each time a
 * box loses a jewel. The base class calls SetUpBoxes once, at board initialization, when Items
 * holds the level's lollipops; SetUpBox then swaps four of them for jewel pictures and one root.
 * On a hit, the base class removes the jewel first and then calls OnLivesDecreased with the number
 * left.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Obstacles;

/// <summary>Makes a box of every four lollipops that lie in a square, from the lower left. Others stay as they are.</summary>
public sealed class LollipopComponentManager : LollipopBoxSystem<Lollipop>
{
    /// <summary>
    /// Below the jewels' orders, which are 0 or 1 with the default offsets, so the box is drawn
    /// behind them.
    /// </summary>
    private const int RootSortingOrder = -2;

    protected override void SetUpBoxes()
    {
        // A box destroys its lollipops, so none is taken twice.
        for (int anchor = 0; anchor < SlotCount - Width && Items.Count > 0; anchor++)
        {
            // With a Width of 9, anchor 10 tests slots 10, 11, 19 and 20.
            if (Enumerable.Range(0, Quadrants).All(quadrant => TryGetLollipop(anchor, quadrant, out _)))
                SetUpBox(anchor);
        }
    }

    protected override void OnLivesDecreased(Item root, int cell, int lives, Blow blow)
    {
        GameSession session = Session;
        // By now the jewel is gone and the count lowered; a false result only skips the events,
        // the level and the destruction.
        if (!session.ReportHit(root, cell))
            return;
        if (blow == Blow.AnyMerge)
            EventManager.SendEvent(new LollipopDamagedEvent(isDestroyed: lives == 0));
        if (lives > 0)
        {
            root.Data.Level = lives;
            session.WinConditionManager.TryCompleteGoal(root.Chain);
            return;
        }

        if (blow != Blow.AdjacentMerge)
            PlayBoxParticle(root);
        ItemManager.DestroyItem(root);
    }

    /// <summary>
    /// Membership in Items rules out things of another kind on the same layer.
    /// </summary>
    private bool TryGetLollipop(int anchor, int quadrant, out Item item)
    {
        item = default;
        return TryGetCell(anchor, quadrant, out int cell) && BoardManager.TryGetItem(cell, LollipopLayer, out item) && Items.Contains(item);
    }

    private void SetUpBox(int anchor)
    {
        Log.Message($"Add origin at {anchor}");
        int box = AddBox();
        for (int quadrant = 0; quadrant < Quadrants; quadrant++)
        {
            // The result can be ignored, because SetUpBoxes has just checked all four quadrants
            // and each pass removes only its own lollipop.
            TryGetLollipop(anchor, quadrant, out Item item);
            int cell = item.Address.Slot;
            ItemTemplate jewel = GetItemTemplate(WeightedItem.SelectFrom(item.Template.GetComponent<Lollipop>().SelectFrom, Session.Random.GetFloat()).ItemId);
            Items.Remove(item);
            ItemManager.DestroyItem(item);
            AddJewel(box, quadrant, cell, jewel, jewel.GetComponent<Lollipop>().TargetChain, baseOrder: 0);
        }

        Item root = ItemManager.CreateItem(RootItemTemplate, new ItemAddress(anchor, RootItemTemplate.Layer));
        // So propellers know how many hits it takes.
        root.Data.Level = Quadrants;
        AdoptRoot(root, box, RootSortingOrder);
    }
}
