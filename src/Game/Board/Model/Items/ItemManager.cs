using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>Creates and destroys the items of the board and keeps their records.</summary>
public sealed class ItemManager : GameSystem<ItemManager>, IEventHandler<InitializeBoardEvent>
{
    private const int ItemCapacity = 512;

    /// <summary>Keeps the channels of items clear of those of slots.</summary>
    private const int FirstId = 1001;

    private readonly ComponentManager m_components = new();
    private readonly Dictionary<int, Item> m_items = new(ItemCapacity);
    private UFreeList<ItemData> m_records;
    private int m_nextId;
    private bool m_checkLockstep;

    /// <inheritdoc cref="ComponentManager.KindCount"/>
    internal int ComponentKindCount => m_components.KindCount;

    public override void OnCreate(GameSession session)
    {
        base.OnCreate(session);
        m_records = new UFreeList<ItemData>(ItemCapacity, Allocator.Persistent);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_nextId = FirstId;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener(this, Priority.Last);
    }

    public override void DestroySystem()
    {
        base.DestroySystem();
        m_components.Dispose();
        m_records.Dispose();
    }

    public void OnEventReceived(ref InitializeBoardEvent evt) => EnableLockstepRestriction();

    /// <summary>Items are meant to come and go in fixed steps. Who changes them between two says so meanwhile.</summary>
    public void DisableLockstepRestriction() => m_checkLockstep = false;

    public void EnableLockstepRestriction() => m_checkLockstep = true;

    /// <summary>Marks what belongs inside a fixed step. It never throws, since the loop checks nothing.</summary>
    public void CheckLockstepAndThrow()
    {
        if (m_checkLockstep)
            Session.FixedLoop.MustBeInLockstep();
    }

    /// <returns>An invalid item if there is none, which is logged.</returns>
    [PublicAPI]
    public Item GetItem(int guid)
    {
        if (!TryGetItem(guid, out Item item))
            Log.Exception(new KeyNotFoundException($"Item with guid {guid} does not exist!"));
        return item;
    }

    public bool TryGetItem(int guid, out Item item) => m_items.TryGetValue(guid, out item);

    /// <summary>Whether the item belongs to this session and is still there.</summary>
    [PublicAPI]
    public bool IsValid(Item item) => item.IsValid && m_items.ContainsKey(item.LocalId);

    /// <summary>Makes an item, puts it on the board and tells everybody.</summary>
    /// <param name="isInternal">Whether the game made it by itself, not at the player's move.</param>
    /// <param name="overrideGuid">The item's id if it is not to get the next one.</param>
    /// <param name="createGraphic">Without it the caller sees to the graphic.</param>
    public Item CreateItem(
        ItemTemplate itemTemplate, ItemAddress address, bool isInternal = false, int overrideGuid = -1, bool createGraphic = true)
    {
        Item item = BeginCreateItem(overrideGuid);
        itemTemplate.RuntimeInitialize(item, address, Session, isInternal);
        EndCreateItem(item, isInternal, createGraphic);
        return item;
    }

    /// <summary>Makes an item of which only its components' systems hear.</summary>
    public Item CreateItemWithoutNotify(ItemTemplate itemTemplate, ItemAddress address)
    {
        Item item = BeginCreateItem();
        itemTemplate.RuntimeInitialize(item, address, Session, isInternal: false);
        return item;
    }

    /// <summary>Makes an item that has only its id. The caller fills it and ends with <see cref="EndCreateItem"/>.</summary>
    /// <returns>An invalid item if there is no session, which is logged.</returns>
    public Item BeginCreateItem(int overrideGuid = -1)
    {
        if (GameSession.Current is null)
        {
            EngineLog.Exception(new InvalidOperationException("GameSession.Current is null"), this);
            return default;
        }

        CheckLockstepAndThrow();
        int id = overrideGuid == -1 ? m_nextId++ : overrideGuid;
        m_records.Add(new ItemData(id) { InputEnabled = true }, out int index, out int version);
        Item item = new(new UFreeListAccessor<ItemData>(m_records, index, version));
        item.Data.Item = item;
        m_items[id] = item;
        return item;
    }

    public void EndCreateItem(Item item, bool isInternal, bool createGraphic = true) =>
        Session.EventManager.SendEvent(new ItemCreatedEvent(item, isInternal, createGraphic));

    /// <summary>Ends what <see cref="BeginCreateItem"/> began and tells nobody.</summary>
    public void EndCreateItemWithoutNotify(Item item) => CheckLockstepAndThrow();

    /// <param name="isInternal">Something else takes its place: no goal counts it, and the caller releases its graphic.</param>
    /// <param name="reason">Tells one blast or match from another, or -1.</param>
    /// <param name="sourceSlot">Where the destruction came from, or -1.</param>
    /// <param name="destroyerId"><see cref="BombDamageDealer.DestroyerId"/> for the damage of blasts.</param>
    /// <exception cref="InvalidOperationException">A listener of its <see cref="ItemDestroyedEvent"/> destroys the item again.</exception>
    public void DestroyItem(Item item, bool isInternal = false, int reason = -1, int sourceSlot = -1, int destroyerId = -1)
    {
        if (item.Data.IsLeaving)
            throw new InvalidOperationException($"{item} is being destroyed already. Whoever damages others because of it must wait for the next frame.");
        EventManager eventManager = Session.EventManager;
        WillDestroyItemEvent will = new(item, isInternal, reason, sourceSlot);
        eventManager.SendToItemBroadcast(ref will, item, sendToSlot: true);
        // Whoever hears of it may destroy the item himself or end the session.
        if (!item.IsValid)
            return;
        item.Data.IsLeaving = true;
        ItemDestroyedEvent destroyed = new(item, isInternal, destroyerId);
        eventManager.SendToItemBroadcast(ref destroyed, item, sendToSlot: true);
        if (item.IsValid)
            RemoveItem(item, isInternal);
    }

    /// <summary>Nobody but the listeners of <see cref="ItemDestroyedSilentEvent"/> notices; the caller clears the board.</summary>
    [PublicAPI]
    public void DestroyItemWithoutNotify(Item item) => RemoveItem(item, isInternal: true);

    /// <exception cref="InvalidOperationException">The item has no such record.</exception>
    public ComponentAccess<T> GetComponent<T>(Item item)
        where T : unmanaged, IComponentData =>
        TryGetComponent(item, out ComponentAccess<T> component)
            ? component
            : throw new InvalidOperationException($"Item {item.Id} does not have component {typeof(T).Name}");

    /// <summary>A destroyed item has no records.</summary>
    public bool TryGetComponent<T>(Item item, out ComponentAccess<T> component)
        where T : unmanaged, IComponentData
    {
        component = default;
        return item.IsValid && TryGetComponent(item.Id, out component);
    }

    public bool TryGetComponent<T>(int itemId, out ComponentAccess<T> component)
        where T : unmanaged, IComponentData => m_components.GetChunk<T>().TryGet(itemId, out component);

    /// <inheritdoc cref="TryGetComponent{T}(Item, out ComponentAccess{T})"/>
    public bool HasComponent<T>(Item item)
        where T : unmanaged, IComponentData => item.IsValid && m_components.GetChunk<T>().Contains(item.Id);

    /// <returns>Whether the item had no such record before.</returns>
    public bool SetComponent<T>(Item item, T componentData)
        where T : unmanaged, IComponentData => m_components.GetChunk<T>().Set(item.Id, componentData);

    public void RemoveComponent<T>(Item item)
        where T : unmanaged, IComponentData => m_components.GetChunk<T>().Remove(item.Id);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_components.Clear();
        m_items.Clear();
        // One by one: a cleared list would let the items of this session pass for those of the next.
        for (int i = 0; i < m_records.Count; i++)
        {
            if (!m_records.IsEmpty(i))
                m_records.RemoveAt(i);
        }
    }

    private void RemoveItem(Item item, bool isInternal)
    {
        CheckLockstepAndThrow();
        Session.EventManager.SendEvent(new ItemDestroyedSilentEvent(item, isInternal));
        int id = item.Id;
        m_items.Remove(id);
        m_components.RemoveAll(id);
        item.DataAccessor.Dispose();
    }
}
