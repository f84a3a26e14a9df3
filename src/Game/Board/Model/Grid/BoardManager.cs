using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Model;

/// <summary>
/// The grid: which slots there are and what stands in them. It decides nothing; it stores, answers and counts changes. Slots
/// are numbered row by row from the bottom left.
/// </summary>
public sealed partial class BoardManager : GameSystem<BoardManager>, IEventHandler<ItemDestroyedEvent>, IEventHandler<BoardUpdateEvent>
{
    private const int ItemsPerCell = 8;

    private Cell[] m_cells = [];
    private int m_enabledSlotCount;
    private int m_lastNotifiedBoardVersion;

    /// <summary>Changes with everything that moves. Compare it for inequality only.</summary>
    public int BoardVersion { get; private set; }

    /// <summary>Off while somebody changes the board between two fixed steps on purpose.</summary>
    public bool IsLockstepRestricted { get; private set; }

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        sceneContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_cells = new Cell[SlotCount];
        for (int slot = 0; slot < SlotCount; slot++)
            m_cells[slot] = new Cell { Shape = session.Level.Shape![slot], Items = new ItemCollection(slot, ItemsPerCell) };
        m_enabledSlotCount = m_cells.Count(static cell => cell.Shape == LevelShapeEntry.Enabled);
        BoardVersion = 1;
        EnableLockstepRestriction();
        m_lastNotifiedBoardVersion = 0;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ItemDestroyedEvent>(this, Priority.Critical);
        eventManager.AddListener<BoardUpdateEvent>(this, Priority.Last);
    }

    public void OnEventReceived(ref ItemDestroyedEvent evt) => RemoveItem(evt.Item);

    /// <summary>Everybody else has done his work of the frame by now.</summary>
    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        if (m_lastNotifiedBoardVersion == BoardVersion)
            return;
        m_lastNotifiedBoardVersion = BoardVersion;
        Session.EventManager.SendEvent(new BoardVersionChangedEvent());
    }

    public void EnableLockstepRestriction() => IsLockstepRestricted = true;

    public void DisableLockstepRestriction() => IsLockstepRestricted = false;

    public void IncrementVersion() => BoardVersion++;

    /// <summary>Changes with the items and flags of the cell. Compare it for inequality only.</summary>
    public int GetCellVersion(int cell) => m_cells[cell].Version;

    public void IncrementCellVersion(int cell) => m_cells[cell].Version++;

    /// <summary>Puts the item into all cells that it covers, but for those where another one is in its way. These are logged.</summary>
    /// <param name="isInternal">Makes no difference to the grid.</param>
    /// <param name="ignoreVersionIncrement">Nobody is to notice.</param>
    public void SetItem(ItemAddress address, Item item, bool isInternal = false, bool ignoreVersionIncrement = false)
    {
        if (!ignoreVersionIncrement)
            IncrementVersion();
        ref ItemData data = ref item.Data;
        data.Address = address;
        SetItemShared(address, item, isInternal);
    }

    /// <summary>Puts the item into the cells that it would cover from there, and leaves it where it is as well.</summary>
    /// <param name="isInternal">Makes no difference to the grid.</param>
    public void SetItemShared(ItemAddress originAddress, Item item, bool isInternal = false)
    {
        ref ItemData data = ref item.Data;
        for (int y = 0; y < data.Height; y++)
        {
            for (int x = 0; x < data.Width; x++)
                AddToCell(originAddress.Slot + x + (y * Width), item);
        }
    }

    /// <summary>Puts the item into one more slot and leaves it where it is as well.</summary>
    /// <param name="isInternal">Makes no difference to the grid.</param>
    public void SetItemShared(int newSlot, Item item, bool isInternal = false) => AddToCell(newSlot, item);

    /// <summary>Takes the item out of all cells that it covers.</summary>
    /// <returns>Whether it was in every one of them.</returns>
    public bool RemoveItem(Item item, bool ignoreVersionIncrement = false) => RemoveItem(item, item.Address.Slot, ignoreVersionIncrement);

    /// <summary>As if the item sat at the slot.</summary>
    /// <inheritdoc cref="RemoveItem(Item, bool)"/>
    public bool RemoveItem(Item item, int slot, bool ignoreVersionIncrement = false)
    {
        if (!ignoreVersionIncrement)
            IncrementVersion();
        ref ItemData data = ref item.Data;
        bool wasEverywhere = true;
        for (int y = 0; y < data.Height; y++)
        {
            for (int x = 0; x < data.Width; x++)
                wasEverywhere &= RemoveFromCell(slot + x + (y * Width), item);
        }

        return wasEverywhere;
    }

    public void SwapItems(Item a, Item b)
    {
        ItemAddress addressOfA = a.Address;
        ItemAddress addressOfB = b.Address;
        RemoveItem(a);
        RemoveItem(b);
        SetItem(addressOfB, a);
        SetItem(addressOfA, b);
    }

    /// <summary>Whether something in the slot already takes up one of the layers.</summary>
    public bool CollidesWith(int slot, CollisionLayer layers) => (m_cells[slot].CollisionLayers & layers) != 0;

    public bool TryGetItem(int slot, Layer layer, out Item item) => m_cells[slot].Items.TryGetItem(layer, out item);

    public bool TryGetItem(ItemAddress address, out Item item) => TryGetItem(address.Slot, address.Layer, out item);

    /// <exception cref="InvalidOperationException">There is no such item.</exception>
    public Item GetItem(int slot, Layer layer) => GetItem(new ItemAddress(slot, layer));

    /// <inheritdoc cref="GetItem(int, Layer)"/>
    public Item GetItem(ItemAddress address)
    {
        CheckSlotAndThrow(address.Slot);
        return TryGetItem(address, out Item item) ? item : throw new InvalidOperationException($"Item not found at {address}");
    }

    /// <summary>The items of the slot, lower layers first. Read it at once: it is good until the slot changes.</summary>
    public ReadOnlySpan<Item> GetSlotItems(int slot)
    {
        CheckSlotAndThrow(slot);
        return m_cells[slot].Items.Items.AsSpan();
    }

    /// <summary>A copy that shares the slot's list.</summary>
    [PublicAPI]
    public ItemCollection GetSlotItemCollection(int slot) => GetSlotItemCollectionUnsafe(slot);

    /// <summary>The slot's own collection. Changes go past the collision layers and the versions.</summary>
    public ref ItemCollection GetSlotItemCollectionUnsafe(int slot)
    {
        if (Session is null)
            throw new InvalidOperationException("Session is null");
        CheckSlotAndThrow(slot);
        return ref m_cells[slot].Items;
    }

    /// <summary>Whether something lies on a higher layer of the item's slot.</summary>
    public bool HasItemOnTop(Item item)
    {
        ref ItemData data = ref item.Data;
        ReadOnlySpan<Item> items = GetSlotItems(data.Address.Slot);
        return !items.IsEmpty && items[^1].Layer > data.Layer;
    }

    /// <summary>Whether the level has the slot.</summary>
    public bool GetSlotEnabled(int slot) => m_cells[slot].Shape == LevelShapeEntry.Enabled;

    /// <summary>Whether the level lacks the slot, but items fall through it.</summary>
    public bool GetSlotFallThrough(int slot) => m_cells[slot].Shape == LevelShapeEntry.FallThrough;

    public int GetEnabledSlotCount() => m_enabledSlotCount;

    [PublicAPI]
    public bool CheckAddress(ItemAddress address) => CheckSlot(address.Slot);

    /// <inheritdoc cref="CheckSlotAndThrow"/>
    [PublicAPI]
    public void CheckAddressAndThrow(ItemAddress address) => CheckSlotAndThrow(address.Slot);

    public bool CheckSlot(int slot) => (uint)slot < (uint)m_cells.Length;

    /// <exception cref="ArgumentOutOfRangeException">The board has no such slot.</exception>
    public void CheckSlotAndThrow(int slot)
    {
        if (!CheckSlot(slot))
            throw new ArgumentOutOfRangeException(nameof(slot), $"{slot} is out of range for slot count {m_cells.Length}");
    }

    /// <summary>
    /// The chain of each slot's item of the default layer; 0 where there is none with the required flags, -1 where the slot is
    /// missing or has an ignored flag.
    /// </summary>
    /// <returns>One entry a slot, for this frame.</returns>
    public UArray<int> GetDefaultLayerChainMask(BoardFlags ignoreFlags, BoardFlags requireFlags)
    {
        UArray<int> ids = new(m_cells.Length, Allocator.Temp);
        for (int slot = 0; slot < m_cells.Length; slot++)
            ids[slot] = GetSlotEnabled(slot) ? GetMaskId(slot, ignoreFlags, requireFlags, useTemplateId: false) : -1;
        return ids;
    }

    /// <summary>As the other, but -2 where items fall through a missing slot.</summary>
    /// <param name="useTemplateId">Gives templates instead of chains.</param>
    public void GetDefaultLayerChainMask(Span<int> ids, BoardFlags ignoreFlags, BoardFlags requireFlags, bool useTemplateId)
    {
        for (int slot = 0; slot < m_cells.Length; slot++)
        {
            ids[slot] = m_cells[slot].Shape switch
            {
                LevelShapeEntry.Enabled => GetMaskId(slot, ignoreFlags, requireFlags, useTemplateId),
                LevelShapeEntry.FallThrough => -2,
                _ => -1,
            };
        }
    }

    /// <summary>The items of the default layer in cells without the flags. The caller disposes the list.</summary>
    /// <param name="rect">The whole board if there is none. Its upper and right edges count as well.</param>
    [PublicAPI]
    public UList<Item> GetAllLinkItems(Allocator allocator, RectInt? rect = null, BoardFlags skipFlags = BoardFlags.DisableLink)
    {
        UList<Item> items = new(SlotCount, allocator);
        GetAllLinkItems(items, rect, skipFlags);
        return items;
    }

    /// <summary>As the other, in place of what the list holds.</summary>
    public void GetAllLinkItems(UList<Item> items, RectInt? rect = null, BoardFlags skipFlags = BoardFlags.DisableLink)
    {
        RectInt area = rect ?? new RectInt(0, 0, Width, Height);
        int maxX = Math.Min(Math.Max(area.X, area.X + area.Width), Width - 1);
        int maxY = Math.Min(Math.Max(area.Y, area.Y + area.Height), Height - 1);
        items.Clear();
        for (int y = Math.Max(Math.Min(area.Y, area.Y + area.Height), 0); y <= maxY; y++)
        {
            for (int x = Math.Max(Math.Min(area.X, area.X + area.Width), 0); x <= maxX; x++)
            {
                int slot = x + (y * Width);
                if (GetSlotEnabled(slot) && TryGetItem(slot, Layer.Default, out Item item) && !AnyFlags(slot, skipFlags))
                    items.Add(item);
            }
        }
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        foreach (ref Cell cell in m_cells.AsSpan())
            cell.Items.Dispose();
        m_cells = [];
        m_flagAdditions.Clear();
        if (m_cachedPropellerState.IsValid)
            m_cachedPropellerState.Dispose();
        m_cachedPropellerState = default;
    }

    private void AddToCell(int slot, Item item)
    {
        ref Cell cell = ref m_cells[slot];
        CollisionLayer layers = item.CollisionLayers;
        if ((cell.CollisionLayers & layers) != 0)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Cannot set item {item} at {new ItemAddress(slot, item.Layer)} because it collides with another item. Item col. layers: {layers:F}"));
            return;
        }

        cell.Items.Add(item);
        cell.CollisionLayers |= layers;
        cell.Version++;
    }

    private bool RemoveFromCell(int slot, Item item)
    {
        ref Cell cell = ref m_cells[slot];
        bool wasThere = cell.Items.Remove(item);
        cell.CollisionLayers = CollisionLayer.None;
        foreach (Item other in cell.Items.Items.AsSpan())
            cell.CollisionLayers |= other.CollisionLayers;
        cell.Version++;
        return wasThere;
    }

    private int GetMaskId(int slot, BoardFlags ignoreFlags, BoardFlags requireFlags, bool useTemplateId)
    {
        if (AnyFlags(slot, ignoreFlags))
            return -1;
        if (!TryGetItem(slot, Layer.Default, out Item item))
            return 0;
        ref ItemData data = ref item.DataUnsafe;
        if (!data.Flags.ContainsAll(requireFlags))
            return 0;
        return useTemplateId ? data.TemplateGuid : data.Chain;
    }

    private struct Cell
    {
        public ItemCollection Items;
        public LevelShapeEntry Shape;

        /// <summary>What the items take up.</summary>
        public CollisionLayer CollisionLayers;

        /// <summary>What others have put on the cell, all additions together.</summary>
        public BoardFlags Flags;
        public int Version;
    }
}
