/*
 * Decides which map cell opens next and when a map is complete. Pieces gather in m_items as they
 * come alive, and InitializationCompletedEvent sorts them into one group for each chain and queues
 * the groups' shuffled slots. A broken bottle takes a slot from the queue, and the
 * CollectItemEvent after its flight uncovers the piece and removes it from its group. When a group
 * is empty, Complete destroys the opened pieces, disposes of the group and sends its picture to
 * the goal.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Composite;

/// <summary>Opens treasure maps cell by cell, one map after the other, as the contents of bottles arrive. An open map is one unit of its goal.</summary>
public sealed partial class TreasureMapController :
    GameSystem<TreasureMapController>,
    IObstacleHoldings,
    IEventHandler<ComponentAliveEvent<CollectItemToUnlockComponent>>,
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<CollectItemEvent>
{
    /// <summary>What propellers think of bottles when one more completes a map.</summary>
    private const float LastBottlePriority = 1.1f;

    private readonly List<Item> m_items = [];
    private readonly List<TreasureMapObstacleGroup> m_groups = [];
    private readonly Queue<int> m_slotQueue = [];
    private readonly List<Item> m_level1Bottles = [];

    /// <summary>Pieces that are open and stay until a map is complete.</summary>
    private readonly List<Item> m_willDestroyUnderlays = [];
    private int m_previousCollectPriority;

    /// <summary>The cells that no bottle has been broken for yet.</summary>
    public int WaitingCellCount => m_slotQueue.Count;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        // Starts at the top of the range, so that the first comparison has a defined outcome.
        m_previousCollectPriority = int.MaxValue;
        m_spriteRendererPool = sceneContainer.Resolve<SpriteRendererPool>();
        m_lvl2Graphics = new QuarterTiles(session, m_ruleTile, BoardOrder.MapCover, m_level2Material);
        // Sized by the board's slots, since Cover and Uncover address it by slot.
        m_lvl2Mask = new int[QuarterTiles.PerCell * SlotCount];
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ComponentAliveEvent<CollectItemToUnlockComponent>>(this);
        eventManager.AddListener<CollectItemEvent>(this);
        eventManager.AddListener<InitializationCompletedEvent>(this);
    }

    public bool TryGetFromQueue(out int slot) => m_slotQueue.TryDequeue(out slot);

    public void AddToLvl1Bottles(Item item) => m_level1Bottles.Add(item);

    public void RemoveFromBottles(Item item) => m_level1Bottles.Remove(item);

    /// <summary>
    /// True for opened cells of a map that is not complete: Slots keeps the cell, while
    /// SlotToItemMap loses it with its piece. These are the cells whose DisableDefaultAction flag
    /// is set below and removed by DestroyGroup.
    /// </summary>
    public bool HoldsCellFlags(int slot) => m_groups.Exists(group => group.Slots.Contains(slot) && !group.SlotToItemMap.ContainsKey(slot));

    /// <summary>Each piece is only compared with the one before.</summary>
    public void OnEventReceived(ref ComponentAliveEvent<CollectItemToUnlockComponent> evt)
    {
        // Low priorities go to the front and InitializeGroups reverses the order later. Pieces
        // with 2, 1, 2 end up as 1, 2, 2, since only the step down to 1 inserts at the front.
        m_items.Insert(evt.Component.CollectPriority < m_previousCollectPriority ? 0 : m_items.Count, evt.Item);
        m_previousCollectPriority = evt.Component.CollectPriority;
    }

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        InitializeGroups();
        DrawGroups();
    }

    public void OnEventReceived(ref CollectItemEvent evt)
    {
        Item piece = evt.Item;
        // A piece that was collected before belongs to no group any more, so a repeated event ends
        // here.
        if (!piece.IsValid || !TryFindGroup(piece, out TreasureMapObstacleGroup? group))
            return;
        group.RemoveItem(piece);
        Session.BoardManager.AddFlags(piece.Address.Slot, BoardFlags.DisableDefaultAction);
        Uncover(piece.Address.Slot);
        // The piece itself stays on the board, and Complete destroys it together with the others.
        m_willDestroyUnderlays.Add(piece);
        // With one piece left, the next bottle completes the map, so bottles become more
        // attractive. A map of a single cell goes from 1 to 0 and skips this step.
        if (group.ItemCount == 1)
            SetPropellerPriority(CollectionsMarshal.AsSpan(m_level1Bottles), LastBottlePriority);
        else if (group.IsEmpty)
            Complete(group);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_items.Clear();
        m_groups.Clear();
        m_slotQueue.Clear();
        m_level1Bottles.Clear();
        m_willDestroyUnderlays.Clear();
        ForgetPictures();
    }

    private void InitializeGroups()
    {
        // GroupBy keeps the order in which chains first appear, so Reverse begins with those at
        // the back of m_items, where higher priorities are put.
        m_groups.AddRange(m_items.GroupBy(static piece => piece.Chain).Reverse().Select(pieces =>
        {
            TreasureMapObstacleGroup group = new(Session.ItemManager, pieces.Key);
            foreach (Item piece in pieces)
                group.AddItem(piece);
            return group;
        }));
        foreach (TreasureMapObstacleGroup group in m_groups)
        {
            // The order matters: the picture takes the first and last slot for its corners, so
            // sorting comes before it and shuffling after it.
            group.Slots.Sort();
            group.MapHandle = CreateTreasureMapGraphic(group);
            group.ShuffleSlots();
            // A map's cells are queued together, so the cells of one map are handed out before
            // those of the next.
            group.Slots.ForEach(m_slotQueue.Enqueue);
        }
    }

    private void DrawGroups()
    {
        foreach (int cell in m_groups.SelectMany(static group => group.SlotToItemMap.Keys))
        {
            Cover(cell);
            // Items in covered cells count for nothing with propellers until DestroyGroup gives
            // them back their own value.
            SetPropellerPriority(Session.BoardManager.GetSlotItems(cell), 0f);
            Session.BoardManager.IncrementVersion();
        }
    }

    private bool TryFindGroup(Item item, [NotNullWhen(true)] out TreasureMapObstacleGroup? group) =>
        (group = m_groups.Find(candidate => candidate.HasItem(item))) is not null;

    private void Complete(TreasureMapObstacleGroup group)
    {
        // Takes back the rise that was made when one piece was left.
        SetPropellerPriority(CollectionsMarshal.AsSpan(m_level1Bottles), null);
        foreach (Item piece in m_willDestroyUnderlays)
        {
            // The slot is read while the piece still exists.
            ReleaseUnderlayer(piece.Address.Slot);
            Session.ItemManager.DestroyItem(piece, isInternal: true);
        }

        m_willDestroyUnderlays.Clear();
        DestroyGroup(group);
        // Not awaited, so the next map can be opened while the picture flies.
        FlyToGoalAsync(group.Chain, group.MapHandle).Forget();
    }

    private void DestroyGroup(TreasureMapObstacleGroup group)
    {
        // Goes by Slots, because the group's entries are used up when its last piece is opened.
        foreach (int cell in group.Slots)
        {
            Session.BoardManager.RemoveFlags(cell, BoardFlags.DisableDefaultAction);
            SetPropellerPriority(Session.BoardManager.GetSlotItems(cell), null);
        }

        m_groups.Remove(group);
        group.Dispose();
    }

    /// <param name="value">Null for each item's own.</param>
    private void SetPropellerPriority(ReadOnlySpan<Item> items, float? value)
    {
        foreach (Item item in items)
        {
            // Not every item has a propeller priority; those without one are left alone.
            if (!item.IsValid || !Session.ItemManager.TryGetComponent(item, out ComponentAccess<MultiLevelPropellerData> data))
                continue;
            data.Value.Value = value ?? data.Value.DefaultValue;
            // Propellers go by a copy of the record.
            Session.EventManager.SendEvent(new OnPriortyChangedEvent(item));
        }
    }
}
