/*
 * Keeps the level of each cardboard box and passes hits on to its graphic. When a box gets its
 * graphic, the system listens for hits on the item and stores an ItemContent with the four cells
 * it covers. InitializeBoardEvent then marks the boxes found on the board with CardBoardData,
 * without which TryReceiveDamage refuses a hit. Link and bomb hits both go through that method,
 * which lowers the level, tells the other systems and has the CardBoardBehaviour tear off a piece
 * or play the end.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets hits open cardboard boxes and then tear them apart, piece by piece. An open box takes several hits at once.</summary>
public sealed class CardBoardComponentManager :
    GameSystem<CardBoardComponentManager>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>,
    IEventHandler<ItemGraphicCreatedEvent>
{
    /// <summary>
    /// One hit to open the box and ten to tear off pieces: 11 to 10 opens it, 10 to 9 takes the
    /// first piece, and 1 to 0 takes the last and destroys it.
    /// </summary>
    private const int MaxLevel = 11;

    /// <summary>What a box has only while it is closed.</summary>
    private const BoardFlags ClosedFlags =
        BoardFlags.DisableMultipleBombDamage | BoardFlags.DisableMultipleLinkDamage | BoardFlags.DisableSlotFill | BoardFlags.AllowReceiveBombDamageBelow;

    /// <summary>The chain of the boxes.</summary>
    [Designer]
    private ChainId m_cardBoardChain;

    /// <summary>
    /// Borrowed from the shared pool in ResolveDependencies and given back in DisposeInternal.
    /// Entries stay until then, even when their box is destroyed, because each owns a persistent
    /// array.
    /// </summary>
    private List<ItemContent> m_itemContents = null!;
    private int m_obstacleMaxLevel;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_itemContents = Pool<List<ItemContent>>.Shared.Get();
        m_obstacleMaxLevel = MaxLevel;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.Low);
        eventManager.AddListener<ItemGraphicCreatedEvent>(this);
    }

    public void OnEventReceived(ref ItemGraphicCreatedEvent evt)
    {
        Item item = evt.Item;
        // Graphics of other chains, and those not built from the cardboard template, are passed
        // over.
        if (item.Chain != m_cardBoardChain
            || Session.GraphicManager.GetGraphic(evt.GHandle).Target is not PoolObject { CustomReference: CardBoardBehaviour box })
        {
            return;
        }

        Session.EventManager.AddItemListener<LinkDamageEvent>(this, item);
        Session.EventManager.AddItemListener<BombDamageEvent>(this, item);
        int anchor = item.Address.Slot;
        // The item's address is its lower left cell, and adding Width goes one row up. With a
        // width of 9, a box at 20 covers 20, 21, 29 and 30.
        UArray<int> slots = new([anchor, anchor + 1, anchor + Width, anchor + Width + 1], Allocator.Persistent);
        box.Initialize(m_obstacleMaxLevel);
        // The graphic and the item start from the same number, which the level test in
        // TryReceiveDamage relies on to tell a closed box.
        item.Data.Level = m_obstacleMaxLevel;
        m_itemContents.Add(new ItemContent(box, slots, item));
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // Runs once, so a box whose graphic comes later is never marked here.
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        foreach (ItemContent content in m_itemContents)
        {
            // Asks the board what lies at the anchor now; an empty cell is skipped.
            if (Session.BoardManager.TryGetItem(content.Item.Address.Slot, Layer.Foreground, out Item item))
                Session.ItemManager.SetComponent(item, default(CardBoardData));
        }
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        if (!TryReceiveDamage(ref evt, evt.TargetSlot))
            return;
        evt.Result |= DamageResult.Received;
    }

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        if (!TryReceiveDamage(ref evt, evt.TargetSlot))
            return;
        evt.Result |= DamageResult.Received;
    }

    /// <summary>Finds the box that covers the slot.</summary>
    public bool GetContent(int slot, out ItemContent content)
    {
        // A hit may name any of the four cells, not just the anchor, so the whole set is searched.
        foreach (ItemContent candidate in m_itemContents)
        {
            if (!candidate.OccupiedSlots.AsSpan().Contains(slot))
                continue;
            content = candidate;
            return true;
        }

        content = default;
        return false;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Each entry frees its own slots. This must come before the list is cleared and goes back
        // to the pool, where the next user expects it empty.
        foreach (ItemContent content in m_itemContents)
            content.Dispose();
        m_itemContents.Clear();
        Pool<List<ItemContent>>.Shared.Release(m_itemContents);
        m_itemContents = null!;
    }

    private bool TryReceiveDamage<T>(ref T evt, int slot)
        where T : struct, IEvent, IDamageEvent
    {
        Item item = evt.TargetItem;
        // The cheap tests come first and the search through the boxes last. A refused hit leaves
        // the event unconsumed.
        if (evt.IsConsumed || !item.IsValid || !Session.ItemManager.HasComponent<CardBoardData>(item) || !GetContent(slot, out ItemContent content))
            return false;
        // Only the first hit finds the full level, so the flags change once, before anyone hears
        // of the hit.
        if (item.Level == m_obstacleMaxLevel)
        {
            item.RemoveFlags(ClosedFlags);
            item.AddFlags(BoardFlags.TileSetIgnore);
        }

        GameSession session = Session;
        session.EventManager.SendEvent(new ObstacleDamagedEvent(item, reduceHitCount: true));
        // Whoever hears of the hit may do more to the box.
        if (!session.IsCurrent || !item.IsValid)
            return false;
        // Lowered only after the check above, since the listeners may have destroyed the item or
        // ended the session. OnItemLevelChanged thus reports the new level.
        int level = --item.Data.Level;
        session.EventManager.SendEvent(new OnItemLevelChanged(item));
        evt.IsConsumed = true;
        if (level > 0)
        {
            content.CardBoardBehaviour.DisablePiece(level);
            return true;
        }

        // The graphic is told before the item is destroyed.
        content.CardBoardBehaviour.PlayDestroyAnimation();
        session.ItemManager.DestroyItem(item);
        return true;
    }

    /// <summary>One box.</summary>
    /// <param name="CardBoardBehaviour">Its graphic.</param>
    /// <param name="OccupiedSlots">Its four cells, the lower left one first.</param>
    public readonly record struct ItemContent(CardBoardBehaviour CardBoardBehaviour, UArray<int> OccupiedSlots, Item Item) : IDisposable
    {
        public void Dispose()
        {
            if (OccupiedSlots.IsValid)
                OccupiedSlots.Dispose();
        }
    }
}
