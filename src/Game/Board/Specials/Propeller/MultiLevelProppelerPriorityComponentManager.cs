using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>
/// Tells propellers what obstacles are worth that take several hits, may cover several cells and lie above each other. It knows
/// the hits that are on their way, so that no propeller flies to an obstacle that others will have finished.
/// </summary>
public sealed partial class MultiLevelProppelerPriorityComponentManager :
    ComponentSystem<MultiLevelProppellerPriority>,
    IEventHandler<BeforePropellerHitEvent>,
    IEventHandler<OnPropellerTargetChangedEvent>,
    IEventHandler<OnPropellerTakeOffDamageEvent>,
    IEventHandler<DisablePriorityRequest>,
    IEventHandler<OnPriortyChangedEvent>,
    IEventHandler<ObstacleDamagedEvent>,
    IEventHandler<MatchSwapSuccessEvent>,
    IEventHandler<ItemDestroyedEvent>,
    IEventHandler<ItemFallStartEvent>,
    IEventHandler<ItemFallStepEvent>
{
    private const int LayerCount = (int)Layer.Overlay + 1;
    private const int AreaCapacity = 5;

    /// <summary>The seconds after which the damage around a propeller's start has been done.</summary>
    private const float TakeOffDuration = 0.3f;

    private readonly List<Item> m_items = [];

    /// <summary>The cells that will be hit, by the propeller, or by a number below 0 for each start of one.</summary>
    private readonly Dictionary<int, UnsafeList<int>> m_hits = [];
    private MoveCounter m_moveCounter = null!;
    private int m_lastTakeOff;

    /// <summary>The record of what covers each slot, layer by layer.</summary>
    private MultiLevelPropellerData[] m_records = [];

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        PropellerSolver.Initialize(SlotCount);
        m_moveCounter = boardContainer.Resolve<MoveCounter>();
        m_lastTakeOff = -1;
        m_records = new MultiLevelPropellerData[SlotCount * LayerCount];
        m_slotLevels = new int[SlotCount];
        m_promisedHits = new int[SlotCount];
        m_isOutdated = true;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BeforePropellerHitEvent>(this, Priority.VeryLow);
        eventManager.AddListener<OnPropellerTargetChangedEvent>(this);
        eventManager.AddListener<OnPropellerTakeOffDamageEvent>(this);
        eventManager.AddListener<DisablePriorityRequest>(this);
        eventManager.AddListener<OnPriortyChangedEvent>(this);
        eventManager.AddListener<ObstacleDamagedEvent>(this);
        eventManager.AddListener<MatchSwapSuccessEvent>(this);
    }

    public void OnEventReceived(ref OnPropellerTargetChangedEvent evt)
    {
        if ((evt.PropellerIndex < 0 || evt.HasHit) && evt.TargetCells.IsValid)
            evt.TargetCells.Dispose();
        if (evt.PropellerIndex < 0)
            return;
        ForgetHits(evt.PropellerIndex);
        if (!evt.HasHit && evt.TargetCells.IsValid)
            m_hits[evt.PropellerIndex] = evt.TargetCells;
    }

    public void OnEventReceived(ref OnPropellerTakeOffDamageEvent evt)
    {
        UnsafeList<int> cells = new(AreaCapacity, Allocator.Persistent);
        foreach (int cell in IndexIterationUtility.GetIterator(evt.SlotToHit, evt.RangeParameters, Width, Height))
            cells.Add(cell);
        m_hits[--m_lastTakeOff] = cells;
        m_isOutdated = true;
        ForgetTakeOffAsync(m_lastTakeOff).Forget();
    }

    /// <summary>From now on the item counts as any other.</summary>
    public void OnEventReceived(ref DisablePriorityRequest evt) => Forget(evt.Item);

    public void OnEventReceived(ref OnPriortyChangedEvent evt) => Record(evt.Item);

    public void OnEventReceived(ref ObstacleDamagedEvent evt) => m_isOutdated = true;

    public void OnEventReceived(ref MatchSwapSuccessEvent evt)
    {
        RecordAgain(evt.SrcCell);
        RecordAgain(evt.DstCell);
    }

    public void OnEventReceived(ref ItemDestroyedEvent evt) => Forget(evt.Item);

    public void OnEventReceived(ref ItemFallStartEvent evt)
    {
        Write(evt.Item, evt.PreviousCell, default);
        Record(evt.Item);
    }

    public void OnEventReceived(ref ItemFallStepEvent evt)
    {
        if (evt.SrcIndex is { } source)
            Write(evt.Item, source, default);
        Record(evt.Item);
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<MultiLevelProppellerPriority> evt)
    {
        m_items.Add(evt.Item);
        EventManager.AddItemListener<ItemDestroyedEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemFallStartEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemFallStepEvent>(this, evt.Item);
        Record(evt.Item);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_items.Clear();
        foreach (UnsafeList<int> cells in m_hits.Values)
            cells.Dispose();
        m_hits.Clear();
        PropellerSolver.Dispose();
    }

    private void ForgetHits(int key)
    {
        if (m_hits.Remove(key, out UnsafeList<int> cells))
            cells.Dispose();
        m_isOutdated = true;
    }

    private async Promise ForgetTakeOffAsync(int key)
    {
        if (await Session.WaitAsync(TakeOffDuration))
            ForgetHits(key);
    }

    private void Record(Item item)
    {
        if (item.IsValid && ItemManager.TryGetComponent(item, out ComponentAccess<MultiLevelPropellerData> data))
            Write(item, item.Address.Slot, data.Value);
    }

    /// <summary>Only items of the default layer are swapped, and they cover a single cell.</summary>
    private void RecordAgain(int slot)
    {
        m_records[((int)Layer.Default * SlotCount) + slot] = default;
        m_isOutdated = true;
        if (BoardManager.TryGetItem(slot, Layer.Default, out Item item))
            Record(item);
    }

    private void Forget(Item item)
    {
        if (item.IsValid && m_items.Remove(item))
            Write(item, item.Address.Slot, default);
    }

    /// <summary>Writes the record into all cells that the item covers, or would cover at the slot.</summary>
    private void Write(Item item, int slot, MultiLevelPropellerData record)
    {
        for (int i = 0; i < item.Width * item.Height; i++)
            m_records[((int)item.Layer * SlotCount) + GetCell(item, slot, i)] = record;
        m_isOutdated = true;
    }

    private int GetCell(Item item, int slot, int index) => slot + (index % item.Width) + (index / item.Width * Width);
}
