/*
 * Takes cobwebs down level by level. When a cobweb comes alive, the system listens for link hits
 * on the item and bomb hits on its cell, and sets the cell in m_cobwebMask. Both kinds of hit end
 * in HandleDamage, which destroys a cobweb at level 1 and replaces a higher one with an item of
 * the next lower level.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets every hit, however strong, take one level off cobwebs.</summary>
public sealed class CobwebComponentManager :
    GameSystem, IEventHandler<ComponentAliveEvent<Cobweb>>, IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>
{
    private ItemManager m_itemManager = null!;

    /// <summary>Whether a cobweb lies in each cell.</summary>
    private UArray<bool> m_cobwebMask;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_itemManager = boardContainer.Resolve<ItemManager>();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ComponentAliveEvent<Cobweb>>(this);
        // Persistent memory isn't collected, so DisposeInternal frees it.
        m_cobwebMask = new UArray<bool>(SlotCount, Allocator.Persistent);
    }

    public void OnEventReceived(ref ComponentAliveEvent<Cobweb> evt)
    {
        int slot = evt.Item.Address.Slot;
        Session.EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item);
        // Listens to the cell and not the item, so that hits aimed at other items there arrive
        // too.
        Session.EventManager.AddSlotListener<BombDamageEvent>(this, slot);
        m_cobwebMask[slot] = true;
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        if (!m_cobwebMask[evt.TargetSlot])
            return;
        evt.SetReceived();
        evt.IsConsumed = true;
        HandleDamage(evt.TargetItem, reason: -1);
    }

    /// <summary>Also hears of the hits on what the cobweb covers.</summary>
    public void OnEventReceived(ref BombDamageEvent evt)
    {
        // Without a cobweb as its target the hit stays unconsumed and goes on to others.
        if (!HandleDamage(evt.TargetItem, evt.Reason))
            return;
        evt.SetReceived();
        evt.IsConsumed = true;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        if (m_cobwebMask.IsValid)
            m_cobwebMask.Dispose();
    }

    /// <returns>Whether a cobweb has taken the hit.</returns>
    private bool HandleDamage(Item item, int reason)
    {
        // CobwebData comes from Cobweb.RuntimeInitialize, so other items in the cell fail here.
        if (!item.IsValid || !m_itemManager.HasComponent<CobwebData>(item))
            return false;
        // Read now because the item is destroyed before its successor is made.
        int id = item.Id;
        int level = item.Level;
        ItemAddress address = item.Address;
        if (level <= 1)
        {
            // Only the last level clears the cell. A cobweb going from 3 to 2 keeps it set.
            m_cobwebMask[address.Slot] = false;
            StopListening(item);
            m_itemManager.DestroyItem(item, isInternal: false, reason);
            return true;
        }

        if (!Session.TryGetLevel(item, level - 1, out ItemTemplate? template))
            return false;
        Session.GraphicManager.ReleaseGraphic(item);
        // Needs the item's address, so it comes before the destruction.
        StopListening(item);
        m_itemManager.DestroyItem(item, isInternal: true);
        // The successor takes over the cell and the id.
        m_itemManager.CreateItem(template, address, isInternal: true, overrideGuid: id);
        return true;
    }

    private void StopListening(Item item)
    {
        Session.EventManager.RemoveSlotListener<BombDamageEvent>(this, item.Address.Slot);
        Session.EventManager.RemoveItemListener<LinkDamageEvent>(this, item);
    }
}
