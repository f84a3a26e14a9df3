using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Obstacles;

/// <summary>
/// Boxes of two by two cells with a jewel in each. A match of a jewel's colour takes that jewel and a blast any one; the box goes
/// with the last. The jewels are pictures only: the box is one item, its root, which takes the place of the level's items at the start.
/// </summary>
public abstract class LollipopBoxSystem<T> :
    ComponentSystem<T>, IObstacleHoldings, IEventHandler<InitializeBoardEvent>, IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>
    where T : TemplateComponent
{
    /// <summary>Lower left, lower right, upper left, upper right.</summary>
    protected const int Quadrants = 4;

    /// <summary>Whether a match has to touch the jewel's own cell, or only the box.</summary>
    [Designer]
    private bool m_onlyAdjacentMerge;

    [Designer]
    private ItemTemplateId m_rootItemTemplateId;

    /// <summary>Of each quadrant's jewel, in cells.</summary>
    [Designer]
    private Vector2[] m_offsets = [new(0.1f, 0.1f), new(-0.1f, 0.1f), new(0.1f, -0.1f), new(-0.1f, -0.1f)];

    [Designer]
    private int[] m_sortingOffsets = [1, 1, 0, 0];

    [Designer]
    private Vector2 m_jewelScale = new(0.87f);

    [Designer]
    private List<ChainParticlePair> m_chainParticlePairs = [];

    [Designer]
    private ParticleSystemReference? m_boxParticle;

    /// <summary>By cell.</summary>
    private Jewel?[] m_jewels = [];
    private readonly List<int> m_lives = [];

    protected enum Blow
    {
        AdjacentMerge,
        AnyMerge,
        Bomb,
    }

    public int GraphicCount => m_jewels.Count(static jewel => jewel is not null);

    /// <summary>The level's items, until the boxes are set up.</summary>
    protected List<Item> Items { get; } = [];

    protected Layer LollipopLayer { get; private set; }

    protected ItemTemplate RootItemTemplate => GetItemTemplate(m_rootItemTemplateId);

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_jewels = new Jewel?[SlotCount];
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.Low);
    }

    public virtual bool HoldsCellFlags(int slot) => false;

    /// <summary>The jewel that a match of the chain takes if it touches the root in that slot, or -1.</summary>
    public int FindJewel(Item root, int slot, int chain)
    {
        if (m_onlyAdjacentMerge)
            return m_jewels[slot]?.TargetChain == chain ? slot : -1;
        for (int quadrant = 0; quadrant < Quadrants; quadrant++)
        {
            if (TryGetCell(root.Address.Slot, quadrant, out int cell) && m_jewels[cell]?.TargetChain == chain)
                return cell;
        }

        return -1;
    }

    /// <summary>Of the effect with which the chain's jewels go, or -1.</summary>
    public int GetParticleId(int chainId) => m_chainParticlePairs.Find(pair => pair.ChainId == chainId)?.ParticleReference?.Id ?? -1;

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        EventManager.RemoveListener<InitializeBoardEvent>(this);
        SetUpBoxes();
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        Item root = evt.TargetItem;
        Blow blow = m_onlyAdjacentMerge ? Blow.AdjacentMerge : Blow.AnyMerge;
        if (!IsRoot(root, blow) || FindJewel(root, evt.TargetSlot, evt.ChainId) is not (>= 0 and int cell))
            return;
        evt.IsConsumed = true;
        evt.Result |= GetResult(blow);
        TakeJewel(root, cell, blow);
    }

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        evt.IgnoreKill = true;
        Item root = evt.TargetItem;
        if (!IsRoot(root, Blow.Bomb))
            return;
        Span<int> cells = stackalloc int[Quadrants];
        int count = 0;
        for (int quadrant = 0; quadrant < Quadrants; quadrant++)
        {
            if (TryGetCell(root.Address.Slot, quadrant, out int cell) && m_jewels[cell] is not null)
                cells[count++] = cell;
        }

        evt.IsConsumed = true;
        if (count > 0)
            TakeJewel(root, cells[Session.Random.GetInt(0, count)], Blow.Bomb);
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<T> evt)
    {
        Items.Add(evt.Item);
        LollipopLayer = evt.Item.Layer;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        Items.Clear();
        m_lives.Clear();
    }

    protected abstract void SetUpBoxes();

    /// <summary>The jewel in the cell has gone.</summary>
    /// <param name="lives">The jewels that the box has left.</param>
    protected abstract void OnLivesDecreased(Item root, int cell, int lives, Blow blow);

    /// <summary>What a match that takes a jewel tells its dealer besides that it was consumed.</summary>
    protected virtual DamageResult GetResult(Blow blow) => DamageResult.None;

    protected virtual bool IsRoot(Item item, Blow blow) => item.IsValid && ItemManager.HasComponent<LollipopData>(item);

    protected bool TryGetCell(int anchor, int quadrant, out int cell) =>
        ToIndex((anchor % Width) + (quadrant & 1), (anchor / Width) + (quadrant >> 1), out cell);

    /// <returns>The box's index.</returns>
    protected int AddBox()
    {
        m_lives.Add(0);
        return m_lives.Count - 1;
    }

    protected GraphicHandle AddJewel(int box, int quadrant, int cell, ItemTemplate template, ChainId targetChain, int baseOrder)
    {
        GraphicManager graphics = Session.GraphicManager;
        graphics.CreateItemGraphic(cell, template, out GraphicHandle handle);
        graphics.AddPosition(handle, new Vector3(m_offsets[quadrant] * Session.BoardViewManager.GetSlotWorldSize(1), 0f));
        graphics.SetScale(handle, m_jewelScale);
        graphics.SetSorting(handle, graphics.GetGraphic(handle).SortingLayerValueOffset, baseOrder + m_sortingOffsets[quadrant]);
        graphics.UpdateTransform(handle);
        m_jewels[cell] = new Jewel(box, targetChain, handle);
        m_lives[box]++;
        return handle;
    }

    protected void AdoptRoot(Item root, int box, int sortingOrder)
    {
        Session.GraphicManager.SetSorting(Session.GraphicManager.GetOwnedHandle(root), (int)LollipopLayer, sortingOrder);
        ItemManager.SetComponent(root, new LollipopData(box));
        EventManager.AddItemListener<LinkDamageEvent>(this, root);
        EventManager.AddItemListener<BombDamageEvent>(this, root);
    }

    protected void PlayBoxParticle(Item root) => Session.PlayEffect(m_boxParticle, Session.BoardViewManager.GetSlotWorldPosition(root.Address.Slot, 2, 2));

    private void TakeJewel(Item root, int cell, Blow blow)
    {
        Jewel jewel = m_jewels[cell]!.Value;
        m_jewels[cell] = null;
        Session.GraphicManager.ReleaseGraphic(jewel.Graphic);
        if (blow != Blow.AdjacentMerge && GetParticleId(jewel.TargetChain) is >= 0 and int particle)
            Session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(particle, Session.BoardViewManager.GetSlotWorldPosition(cell));
        OnLivesDecreased(root, cell, --m_lives[jewel.Box], blow);
    }

    private readonly record struct Jewel(int Box, int TargetChain, GraphicHandle Graphic);
}

[Designer]
public sealed class ChainParticlePair
{
    public ChainId ChainId { get; set; }

    public ParticleSystemReference? ParticleReference { get; set; }
}
