/*
 * Answers each link or bomb hit on an igloo with a burst that lays level 2 ice on the cells in
 * range after a short delay. ReceiveDamage starts AddItemsAsync, which freezes the cells, updates
 * the ice goal and then reports how far the new hits differ from the expected ones. When the level
 * is ready, the igloos' cells are counted in m_iglooCounter and a late goal for ice is opened if
 * there are any. Each blow takes one igloo's cells off that counter, and the goal is removed when
 * none are left.
 */
using System.Numerics;
using Tallbrook.Board.Composite;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets igloos blow thick ice around themselves when they are hit. What they lose by a hit is up to their other components.</summary>
public sealed class IglooComponentManager :
    ComponentSystem<Igloo>, IEventHandler<InitializationCompletedEvent>, IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>
{
    /// <summary>
    /// GetIglooCount finds an igloo once in each of its cells, so a blow has to take off four. Two
    /// igloos start the counter at 8, and it goes to 4 and then 0.
    /// </summary>
    private const int CellsPerIgloo = 4;

    /// <summary>The hits that a level's count foresees for the ice of one blow.</summary>
    private const int ExpectedHits = 20;

    [Designer]
    private SfxAsset? m_damageSfx;

    /// <summary>Seconds from the burst to the ice.</summary>
    [Designer(Min = 0)]
    private float m_preSpawnDuration = 0.2f;

    /// <summary>Seconds in which new ice slides to its cell.</summary>
    [Designer(Min = 0)]
    private float m_spawnMoveDuration = 0.25f;

    [Designer]
    private EaseSelector m_spawnMoveEase = EaseSelector.Default;

    [Designer]
    private ItemTemplateId m_level2IceTemplateId;

    [Designer]
    private ItemTemplateId m_iglooTemplateId;

    [Designer]
    private ParticleSystemReference? m_igloExplosionParticle;

    /// <summary>The cells of the igloos that have yet to blow. The goal of ice stays open meanwhile.</summary>
    private int m_iglooCounter;

    /// <summary>The goal that a level's igloos bring along: how much ice it asks for shows only when they blow.</summary>
    /// <returns>Its chain, or null without igloos.</returns>
    public static int? FindComingGoal(LevelV2 level, ItemDatabase items)
    {
        // A static method has no session's system to ask, so the template ids come from the shared
        // asset.
        IglooComponentManager shared = EngineHost.Current.Assets.Get<IglooComponentManager>("systems/IglooComponentManager");
        return level.Items?.Exists(entry => !entry.IsGroup && entry.Id == shared.m_iglooTemplateId) == true
            ? items.GetItemTemplate(shared.m_level2IceTemplateId).ChainId
            : null;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializationCompletedEvent>(this);
    }

    /// <summary>Each igloo counts once for each of its cells.</summary>
    public int GetIglooCount()
    {
        int count = 0;
        for (int slot = 0; slot < SlotCount; slot++)
        {
            foreach (Item item in BoardManager.GetSlotItems(slot))
                count += item.TemplateId == m_iglooTemplateId ? 1 : 0;
        }

        return count;
    }

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        m_iglooCounter = GetIglooCount();
        if (m_iglooCounter > 0)
            Session.WinConditionManager.TryCreateLateActivatedGoal(GetItemTemplate(m_level2IceTemplateId).ChainId, GoalFlags.None);
    }

    public void OnEventReceived(ref LinkDamageEvent evt) => ReceiveDamage(evt.TargetItem);

    public void OnEventReceived(ref BombDamageEvent evt) => ReceiveDamage(evt.TargetItem);

    /// <summary>Before the others, who may destroy the igloo.</summary>
    protected override void OnComponentAlive(ref ComponentAliveEvent<Igloo> evt)
    {
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.VeryHigh);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.VeryHigh);
    }

    private void ReceiveDamage(Item item)
    {
        SfxPlayer.Instance.PlaySfx(m_damageSfx);
        // Slot and range are read at once, because listeners that run later may destroy the igloo
        // before the ice is laid.
        AddItemsAsync(item.Address.Slot, ItemManager.GetComponent<IglooData>(item).Value.Range).Forget();
    }

    private async Promise AddItemsAsync(int origin, RangeParameters range)
    {
        // The instability taken next is held until the method ends, also on an early return, so it
        // covers the delay before the ice comes.
        GameSession session = Session;
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        // The middle of the igloo's two by two cells, where the effect plays and from which new
        // ice slides out.
        Vector3 centre = session.BoardViewManager.GetSlotWorldPosition(origin, 2, 2);
        session.PlayEffect(m_igloExplosionParticle, centre);
        if (!await session.WaitAsync(m_preSpawnDuration))
            return;

        ItemTemplate ice = GetItemTemplate(m_level2IceTemplateId);
        (int added, int hits) = Freeze(origin, range, ice, centre);
        UpdateGoal(ice, added);
        if (!session.IsCurrent)
            return;
        // The level's count already includes 20 hits for this blow, so only the difference is
        // passed on. Five bare cells and three with ice of level 1 make 5 * 2 + 3 = 13 hits, which
        // gives -7.
        session.AnalyticsObserver.AdjustObstacleHits(hits - ExpectedHits);
        // DynamiteObstacleComponentManager adds this change to its cached counts, so new ice laid
        // during a blast doesn't distort that blast's share.
        EventManager.SendEvent(new BoardHitCountAdjustedEvent(hits - ExpectedHits, hits - ExpectedHits));
    }

    /// <returns>The cells that had no ice, and the hits that all the new ice takes.</returns>
    private (int Added, int Hits) Freeze(int origin, RangeParameters range, ItemTemplate ice, Vector3 centre)
    {
        (int added, int hits) = (0, 0);
        foreach (int cell in IndexIterationUtility.GetIterator(origin, range, Width, Height, areaWidth: 2, areaHeight: 2))
        {
            if (!BoardManager.GetSlotEnabled(cell) || BoardManager.AnyFlags(cell, BoardFlags.DisableSlotFill))
                continue;
            ItemAddress address = new(cell, Layer.Background);
            if (!BoardManager.TryGetItem(address, out Item ground))
            {
                // New ice of level 2 counts as two hits and as one more piece for the goal. Only
                // ice in cells that were bare slides out from the centre.
                AnimateItem(ItemManager.CreateItem(ice, address), centre);
                (added, hits) = (added + 1, hits + 2);
            }
            else if (ground.Chain != ice.ChainId || ground.Level != 2)
            {
                // The old item has to go first because the new one takes its address. Raising ice
                // from level 1 to 2 costs one more hit but adds no piece to the goal. Ice already
                // at level 2 is left alone and counts for nothing.
                ItemManager.DestroyItem(ground, isInternal: true);
                ItemManager.CreateItem(Session.ItemDatabase.GetLevelOfChain(ice.ChainId, 2), address);
                hits++;
            }
        }

        return (added, hits);
    }

    private void AnimateItem(Item item, Vector3 origin)
    {
        IceController ice = Session.GetSystem<IceController>()!;
        // Both calls below share this buffer, so the first handles must be animated before the
        // second call fills it again.
        Span<GraphicHandle> handles = stackalloc GraphicHandle[QuarterTiles.PerCell];
        AnimateHandles(origin, ice.GetLevel2Graphics(item.Address.Slot, handles));
        AnimateHandles(origin, ice.GetUnderlayGraphics(item.Address.Slot, handles));
    }

    private void AnimateHandles(Vector3 origin, ReadOnlySpan<GraphicHandle> handles)
    {
        GraphicManager graphics = Session.GraphicManager;
        // The offset starts as the way from the cell back to the centre and shrinks to zero. A
        // graphic at x = 3 with the centre at x = 1 starts at -2, so it appears at 1 and slides to
        // 3.
        foreach (GraphicHandle handle in handles)
            graphics.AnimatePositionByOffset(handle, origin - graphics.GetPosition(handle), Vector3.Zero, m_spawnMoveDuration, m_spawnMoveEase, out _);
    }

    private void UpdateGoal(ItemTemplate iceTemplate, int addedCount)
    {
        WinConditionManager goals = Session.WinConditionManager;
        // A negative index means there is no counter to raise, but the steps below still run.
        if (goals.GetOrAllocateIndex(iceTemplate.ChainId, GoalFlags.None) is >= 0 and int index)
            goals.GetCounter(index) += addedCount;
        goals.UpdateGoalView();
        goals.OnGoalAdded();
        // Counted down even if no ice was added, so an igloo with nothing to freeze doesn't hold
        // the late goal open. The goal's counter has its new ice by then.
        m_iglooCounter -= CellsPerIgloo;
        if (m_iglooCounter <= 0)
            goals.TryRemoveLateActivatedGoal(iceTemplate.ChainId);
    }
}
