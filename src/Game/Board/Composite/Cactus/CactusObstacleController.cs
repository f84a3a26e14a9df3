using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Composite;

/// <summary>
/// Makes one obstacle of the cactus items of each chain: the item at the head stands in all their cells. Each hit lets the body
/// slide a cell into the head, and the head bursts when nothing else is left.
/// </summary>
[Before<StaticSpriteGraphicController>("which takes all renderers back into their pool, lent or not")]
public sealed partial class CactusObstacleController :
    CompositeItemController<CactusObstacleController>,
    IObstacleHoldings,
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<InteractItemCommand>
{
    private readonly List<Item> m_allItems = [];
    private readonly OrderedDictionary<Item, CactusObstacleGroup> m_groups = [];

    /// <summary>The cells of heads that have burst, while nothing may fall into them yet.</summary>
    private readonly List<int> m_occupiedSlots = [];

    [Designer]
    private GroupVisualReference[] m_visualReferences = [];

    /// <summary>In cells a second. Only a speed below 0 shortens a cactus.</summary>
    [Designer]
    private float m_animationSpeed = 0.5f;

    /// <summary>The seconds for which the cell of a burst head stays empty.</summary>
    [Designer(Min = 0)]
    private float m_slotOccupationDelay = 0.25f;

    /// <summary>The seconds that a head takes to burst.</summary>
    [Designer(Min = 0)]
    private float m_delay = 0.6f;

    /// <summary>Plays at the head while the body slides.</summary>
    [Designer]
    private PoolTemplate m_particleTemplate = null!;

    [Designer]
    private ParticleSystemReference? m_breakDownParticleReference;

    /// <summary>The part of a cell that the tail may still cover when the cell is given back.</summary>
    [Designer]
    private float m_fallRatioOffset = 0.25f;

    // How the shreds are turned, in degrees around the three axes.
    [Designer]
    private Vector3 m_upRotation = new(90f, 0f, 0f);

    [Designer]
    private Vector3 m_downRotation = new(270f, 0f, 0f);

    [Designer]
    private Vector3 m_leftRotation = new(180f, 270f, -90f);

    [Designer]
    private Vector3 m_rightRotation = new(180f, 90f, -90f);

    public override bool SetLinkDamageReceived => true;

    public int GraphicCount => 0;

    public bool HoldsCellFlags(int slot) => m_occupiedSlots.Contains(slot);

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializationCompletedEvent>(this);
        eventManager.AddListener<BeforePropellerHitEvent>(this, Priority.Last);
        eventManager.AddListener<OnPropellerTargetChangedEvent>(this);
        eventManager.AddListener<OnPropellerTakeOffDamageEvent>(this);
    }

    public override void InitItem(Item item) => m_allItems.Add(item);

    public override void HandleDamage(Item item)
    {
        if (!m_groups.TryGetValue(item, out CactusObstacleGroup? group))
        {
            EngineLog.Error($"Group not found for item: {item}");
            return;
        }

        if (group.RemainingSlots > 1 && !Session.ReportHit(item))
            return;
        // Cells open while it slides, so the board hasn't come to rest before it stops.
        if (!group.IsAnimating)
            Session.StabilityManager.AddInstability(group);
        group.TakeHit();
    }

    /// <summary>An empty one if there is none for the direction.</summary>
    public GroupVisualReference GetVisualReference(Direction direction) =>
        Array.Find(m_visualReferences, reference => reference.Direction == direction) ?? new GroupVisualReference();

    /// <summary>One cell from the head towards the tail.</summary>
    [PublicAPI]
    public static Vector3 GetShakeDirection(CactusObstacleGroup group) => group.Graphics.GetPositionOffset(1f);

    /// <summary>From the head to where the tail is seen.</summary>
    [PublicAPI]
    public static Vector3 GetPositionOffset(CactusObstacleGroup group) => group.Graphics.GetPositionOffset(group.CurrentLength);

    public void OnGroupRelease(Item key) => m_groups.Remove(key);

    public Quaternion GetRotation(Direction direction) => Rotations.FromEulerDegrees(direction switch
    {
        Direction.Left => m_leftRotation,
        Direction.Down => m_downRotation,
        Direction.Right => m_rightRotation,
        Direction.Up => m_upRotation,
        _ => Vector3.Zero,
    });

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        foreach (IGrouping<int, Item> items in m_allItems.GroupBy(static item => item.Chain))
            Join([.. items]);
        m_allItems.Clear();
        if (m_groups.Count > 0)
            Session.EventManager.AddListener<BoardUpdateEvent>(this);
    }

    public void OnEventReceived(ref InteractItemCommand evt) => m_groups[evt.Item].Graphics.OnTouch();

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        for (int i = 0; i < m_groups.Count; i++)
        {
            if (m_groups.GetAt(i).Value is { IsAnimating: true } group)
                Shrink(group, evt.DeltaTime);
        }
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        foreach (CactusObstacleGroup group in m_groups.Values)
            group.Graphics.Cleanup();
        m_groups.Clear();
        m_allItems.Clear();
        m_occupiedSlots.Clear();
        m_propellerTargetMap.Clear();
    }

    private void Join(Item[] items)
    {
        Direction direction = Session.ItemManager.GetComponent<CactusObstacleData>(items[0]).Value.Direction;
        items = [.. items.Order(new CactusObstacleSlotComparer(direction, Width))];
        Item head = items[0];
        List<int> slots = [.. items.Select(static item => item.Address.Slot)];
        foreach (Item item in items[1..])
        {
            Session.BoardManager.RemoveItem(item);
            Session.BoardManager.SetItemShared(item.Address.Slot, head);
            Session.ItemManager.DestroyItem(item, isInternal: true);
        }

        CactusGraphics graphics = new(Session, slots, direction, GetVisualReference(direction), m_particleTemplate, GetRotation(direction));
        m_groups.Add(head, new CactusObstacleGroup(Session.BoardManager, head, slots, graphics));
        Session.EventManager.AddItemListener<InteractItemCommand>(this, head, Priority.High);
    }

    private void Shrink(CactusObstacleGroup group, float seconds)
    {
        if (group.Key.IsValid)
        {
            group.Slide(m_animationSpeed * seconds, m_fallRatioOffset);
            if (group is { CurrentLength: < 1f, IsDestroyed: false })
                DestroyAnimation(group).Forget();
            if (!group.HasReachedTarget)
                return;
        }

        group.StopShredAnimation();
        Session.StabilityManager.RemoveInstability(group);
    }

    private async Promise DestroyAnimation(CactusObstacleGroup group)
    {
        GameSession session = Session;
        group.IsDestroyed = true;
        group.Graphics.PlayDestroyReaction();
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        if (!await session.WaitAsync(m_delay))
            return;

        int slot = group.Slots[0];
        OnGroupRelease(group.Key);
        group.Graphics.Cleanup();
        session.PlayEffect(m_breakDownParticleReference, session.BoardViewManager.GetSlotWorldPosition(slot));
        if (group.IsAnimating)
            session.StabilityManager.RemoveInstability(group);
        m_occupiedSlots.Add(slot);
        Promise occupation = session.BoardManager.AddFlags(slot, BoardFlags.DisableSlotFall, removeAfter: m_slotOccupationDelay);
        if (group.Key.IsValid)
        {
            group.Slots.ForEach(cell => session.BoardManager.RemoveItem(group.Key, cell));
            session.ItemManager.DestroyItem(group.Key);
        }

        if (await session.WaitAsync(occupation))
            m_occupiedSlots.Remove(slot);
    }
}
