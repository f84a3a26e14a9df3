/*
 * Replaces each lollipop square with a box, made of up to four jewel pictures and one root item on
 * the square's own slot. The base class calls SetUpBoxes once at board initialization, later
 * matches hits to jewels, and calls OnLivesDecreased after removing one. The square's flags
 * outlive it: they are kept in m_flags and on the anchor cell until the last jewel goes.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Makes a box of every lollipop square. It shakes when it loses a jewel, and its level and lives count those that are left.</summary>
public sealed class LollipopSquareComponentManager : LollipopBoxSystem<LollipopSquare>
{
    /// <summary>All that a cell can carry.</summary>
    private const BoardFlags CellFlags = (BoardFlags)uint.MaxValue;

    /// <summary>The flags of the squares, which stay on the lower left cells of their boxes.</summary>
    private readonly Dictionary<int, BoardFlags> m_flags = [];

    [Designer]
    private float m_shakeOnDamage = 0.2f;

    [Designer]
    private int m_lollipopSortingOrder = 2;

    /// <summary>
    /// True only for a box's anchor slot, from set-up until its last jewel is taken.
    /// </summary>
    public override bool HoldsCellFlags(int slot) => m_flags.ContainsKey(slot);

    protected override void SetUpBoxes()
    {
        // Loops over a copy, because a square that comes alive meanwhile would be added to Items
        // and break the loop.
        foreach (Item square in Items.ToArray())
            SetUpBox(square);
    }

    protected override DamageResult GetResult(Blow blow) => blow == Blow.AnyMerge ? DamageResult.Received : DamageResult.None;

    protected override bool IsRoot(Item item, Blow blow)
    {
        bool isRoot = base.IsRoot(item, blow);
        if (!isRoot && blow == Blow.AnyMerge)
            EngineLog.Error($"LollipopData not found on {item}");
        return isRoot;
    }

    protected override void OnLivesDecreased(Item root, int cell, int lives, Blow blow)
    {
        GameSession session = Session;
        int anchor = root.Address.Slot;
        // Done before ReportHit, so LivesData matches the jewels even when the method stops there.
        UpdateLivesData(root, lives);
        if (!session.ReportHit(root, anchor))
            return;
        EventManager.SendEvent(new LollipopDamagedEvent(isDestroyed: lives == 0));
        if (lives == 0)
        {
            PlayBoxParticle(root);
            // Takes off exactly the flags that SetUpBox put on, and ends HoldsCellFlags for the
            // slot in the same step.
            if (m_flags.Remove(anchor, out BoardFlags flags))
                BoardManager.RemoveFlags(anchor, flags);
            ItemManager.DestroyItem(root);
            return;
        }

        session.GetSystem<BasicObstacleComponentManager>()!.ShakeItem(root, m_shakeOnDamage).Forget();
        // Steps down from the level the root was created with; it is not computed from lives.
        root.Data.Level--;
        EventManager.SendEvent(new OnItemLevelChanged(root));
        DecreaseGoal(cell);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_flags.Clear();
    }

    private void SetUpBox(Item square)
    {
        int anchor = square.Address.Slot;
        int box = AddBox();
        // The jewels and the flags both come from the square, so they are read before it is
        // destroyed.
        List<GraphicHandle> jewels = AddJewels(box, anchor, square.Template.GetComponent<LollipopSquare>());
        m_flags[anchor] = square.Flags & CellFlags;
        ItemManager.DestroyItem(square);

        Item root = ItemManager.BeginCreateItem();
        RootItemTemplate.RuntimeInitialize(root, new ItemAddress(anchor, LollipopLayer), Session, isInternal: false);
        // The flags go on between the begin and the end of creation, so the cell carries them by
        // the time the root is finished.
        BoardManager.AddFlags(anchor, m_flags[anchor]);
        ItemManager.EndCreateItem(root, isInternal: false);

        // So they shake with it.
        foreach (GraphicHandle jewel in jewels)
            Session.GraphicManager.GetTransform(jewel).SetParent(Session.GraphicManager.GetTransform(root));
        AdoptRoot(root, box, m_lollipopSortingOrder);
        UpdateLivesData(root, jewels.Count);
    }

    /// <summary>
    /// With a Width of 9, anchor 20 lies in row 2, so the base order is 80 and the default offsets
    /// give the jewels 81, 81, 80 and 80.
    /// </summary>
    private List<GraphicHandle> AddJewels(int box, int anchor, LollipopSquare square)
    {
        List<GraphicHandle> jewels = [];
        // Lower boxes lie in front.
        int baseOrder = 100 - (10 * (anchor / Width));
        for (int quadrant = 0; quadrant < Quadrants; quadrant++)
        {
            // A quadrant off the board gets no jewel, so a box can start with fewer than four
            // lives.
            if (!TryGetCell(anchor, quadrant, out int cell))
                continue;
            // Without IsRandom the choices repeat in order: two entries give the quadrants 0, 1,
            // 0, 1. With it, each quadrant draws for itself.
            WeightedItem choice = square.IsRandom
                ? WeightedItem.SelectFrom(square.SelectFrom, Session.Random.GetFloat())
                : square.SelectFrom[quadrant % square.SelectFrom.Length];
            ItemTemplate jewel = GetItemTemplate(choice.ItemId);
            jewels.Add(AddJewel(box, quadrant, cell, jewel, jewel.GetComponent<LollipopSquare>().TargetChain, baseOrder));
        }

        return jewels;
    }

    private void UpdateLivesData(Item root, int lives)
    {
        if (lives > 0)
            ItemManager.SetComponent(root, new LivesData(lives));
        else
            ItemManager.RemoveComponent<LivesData>(root);
    }

    /// <summary>
    /// Finds the box through the cell of the lost jewel; if nothing lies there on the layer, the
    /// goal is not counted and an error is logged.
    /// </summary>
    private void DecreaseGoal(int cell)
    {
        if (BoardManager.TryGetItem(cell, LollipopLayer, out Item root))
            Session.WinConditionManager.TryCompleteGoal(root.Chain, showShine: false);
        else
            EngineLog.Error($"Item not found on {cell}");
    }
}
