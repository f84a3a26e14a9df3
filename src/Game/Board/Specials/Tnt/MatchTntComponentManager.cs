/*
 * Turns bomb items into blasts. Interactions, damage and direct calls lead to UseItem, which takes
 * what it needs from the item, destroys it and starts UseTntAsync. That blocks falling into the
 * area, shows the explosion, has BombDamageDealer deal the damage, and lets pieces fall again
 * after a pause. Internal interactions marked as delayed are collected in m_delayedBombs instead,
 * until LightBallConversionCompletedEvent fires them in turn with shared hit sets. Waits on the
 * session return whether to go on, and false ends the sequence there.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>Fires bombs.</summary>
public sealed class MatchTntComponentManager :
    ComponentInteractionSystem<MatchTnt>, IEventHandler<BombDamageEvent>, IEventHandler<LightBallConversionCompletedEvent>
{
    private const int DelayedCapacity = 64;
    private const int SetCapacity = 128;

    /// <summary>Slower blasts reach all cells at once.</summary>
    private const float MinSpeed = 0.001f;

    /// <summary>The seconds in which the last smoke clears.</summary>
    private const float LingerDuration = 1f;
    private const float SecondsBetweenDelayedBombs = 0.01f;

    private BombDamageDealer m_bombDamageDealer = null!;

    /// <summary>They wait until a light ball has made all of its bombs.</summary>
    private UList<Item> m_delayedBombs;

    /// <summary>In cells a second.</summary>
    [Designer(Min = 0)]
    private float m_explosionSpeed = 10f;

    /// <summary>The seconds for which nothing falls into the crater.</summary>
    [Designer(Min = 0)]
    private float m_keepEmptyDuration = 0.3f;

    protected override bool UseMoveOnInteraction => true;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        boardContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_bombDamageDealer = boardContainer.Resolve<BombDamageDealer>();
        // Allocated by hand and kept between light balls, so DisposeInternal has to free it.
        m_delayedBombs = new UList<Item>(DelayedCapacity, Allocator.Persistent);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // Only the light ball's event is subscribed to for the whole board; BombDamageEvent is
        // listened to per item in OnComponentAlive.
        eventManager.AddListener<LightBallConversionCompletedEvent>(this);
    }

    /// <summary>Fires a bomb item.</summary>
    public void UseItem(Item item, BoosterTriggerType triggerType, int fromIndex = -1) =>
        UseItem(item, triggerType, new TntOptions { FromIndex = fromIndex });

    /// <inheritdoc cref="UseItem(Item, BoosterTriggerType, int)"/>
    public void UseItem(Item item, BoosterTriggerType triggerType, TntOptions options)
    {
        if (!item.IsValid)
        {
            Log.Exception(new InvalidOperationException("Cannot use invalid tnt item."));
            return;
        }

        if (!ItemManager.TryGetComponent(item, out ComponentAccess<MatchTntData> component))
        {
            Log.Exception(new InvalidOperationException("Cannot use tnt item without tnt data."));
            return;
        }

        // Data, slot and graphic are taken before DestroyItem, because the blast needs them when
        // the item is gone.
        MatchTntData data = component.Value;
        int slot = item.Address.Slot;
        // Separates the graphic from the item, so that it can show the explosion after the item is
        // destroyed. The result is not checked here, since UseTntAsync tests the handle and deals
        // damage without a picture too.
        Session.GraphicManager.TryReleaseOwnership(item, out GraphicHandle graphic);
        ItemManager.DestroyItem(item);
        UseTnt(slot, data, triggerType, graphic, options);
    }

    /// <inheritdoc cref="UseTntAsync"/>
    public void UseTnt(int cellIndex, MatchTntData data, BoosterTriggerType triggerType, GraphicHandle gHandle, TntOptions options) =>
        UseTntAsync(cellIndex, data, triggerType, gHandle, options).Forget();

    /// <summary>Blows up where no item stands. Ends when nothing more is to be seen.</summary>
    /// <param name="gHandle">Taken over; the blast is not seen unless it is valid.</param>
    public async Promise UseTntAsync(int cellIndex, MatchTntData data, BoosterTriggerType triggerType, GraphicHandle gHandle, TntOptions options)
    {
        GameSession session = Session;
        // The board counts as unstable until pieces may fall again. The wait for the smoke lies
        // outside this block and does not hold the game up.
        using (session.StabilityManager.AddInstability(this))
        {
            using UList<int> area = new(SetCapacity, Allocator.Persistent);
            // The same list serves to set the flags, to announce the blast and to remove the
            // flags, so it must not change in between.
            foreach (int cell in IndexIterationUtility.GetIterator(cellIndex, data.Range, Width, Height))
                area.Add(cell);
            BoardManager.AddFlags(area.AsSpan(), BoardFlags.DisableSlotFall);
            if (gHandle.IsValid)
                ((PoolObject)session.GraphicManager.GetGraphic(gHandle).Target!).GetReference<MatchTntBehaviour>()!.ExplodeSmall(options.FxQuality);
            // Completes when the damage has been dealt, so the pause below is counted from the end
            // of the blast, not from its start.
            if (!await session.WaitAsync(DamageAsync(cellIndex, data.Range, area, options)))
                return;
            // Only bombs fired by the player ripple the board; those set off by damage or by other
            // boosters do not.
            if (triggerType == BoosterTriggerType.Input)
            {
                Vector3 origin = session.BoardViewManager.GetSlotWorldPosition(cellIndex);
                session.GetSystem<ForceFieldManager>()!.Ripple(
                    origin, length: 3f, strength: 0.3f, speed: 15f, fadeOutDistance: 10f, fadeOutThresholdPercent: 0.02f);
            }

            EventManager.SendEvent(new BombExplodedEvent());
            // With the default values this is 0.3 * 1 = 0.3 seconds; a multiplier of 2 makes it
            // 0.6.
            if (!await session.WaitAsync(Promise.WaitContinuous(m_keepEmptyDuration * options.KeepEmptyDurationMultiplier)))
                return;
            BoardManager.RemoveFlags(area.AsSpan(), BoardFlags.DisableSlotFall);
        }

        // The particles belong to the graphic, so it is given back only after they have had time
        // to fade.
        if (await session.WaitAsync(LingerDuration))
            session.GraphicManager.ReleaseGraphic(gHandle);
    }

    /// <summary>How much the bomb would hit now.</summary>
    public float GetPotentialHitScore(Item item) =>
        PropellerSolver.GetPotentialHitScore<MatchTntData>(Session, item, static data => data.Range);

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        // UseDelayedBombs sets this flag on waiting bombs. A neighbour's blast then neither kills
        // nor fires them before their turn.
        if (evt.TargetItem.Flags.ContainsAny(BoardFlags.DisableDefaultAction))
        {
            evt.IgnoreKill = true;
            return;
        }

        evt.IsConsumed = true;
        // Sent before UseItem, which destroys the item that the event refers to.
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.TargetItem, BoosterTriggerType.Damage));
        UseItem(evt.TargetItem, BoosterTriggerType.Damage);
    }

    public void OnEventReceived(ref LightBallConversionCompletedEvent evt) => UseDelayedBombs().Forget();

    protected override void OnComponentAlive(ref ComponentAliveEvent<MatchTnt> evt)
    {
        base.OnComponentAlive(ref evt);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
    }

    protected override void OnInteraction(ref InteractItemCommand evt)
    {
        evt.IsConsumed = true;
        // A player's move gives Input, which later brings the ripple; a trigger from within the
        // game gives Other.
        BoosterTriggerType triggerType = evt.IsInternal ? BoosterTriggerType.Other : BoosterTriggerType.Input;
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.Item, triggerType));
        // A delayed bomb stays on the board as an item until the light ball is done. The others go
        // off at once.
        if (evt is { IsInternal: true, Delayed: true })
            m_delayedBombs.Add(evt.Item);
        else
            UseItem(evt.Item, triggerType, evt.FromIndex);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_delayedBombs.Dispose();
    }

    private async Promise DamageAsync(int cellIndex, RangeParameters range, UList<int> area, TntOptions options)
    {
        // Goes out before any damage is dealt. The last argument holds the bomb's own cell and the
        // cell the action came from, which is -1 if there is none.
        EventManager.SendEvent(new BoosterPreApplyEvent(cellIndex, area, forceToFill: false, [cellIndex, options.FromIndex]));
        float speed = m_explosionSpeed * options.SpeedMultiplier;
        BlastOptions blast = new()
        {
            ItemGuids = options.ItemGuids,
            ForbiddenSlots = options.ForbiddenSlots,
            AddPendingAtStart = options.AddPendingHitAtStart,
        };
        // The dealer takes seconds per cell, the inverse of the speed: 10 cells a second give 0.1
        // seconds. Below MinSpeed it gets 0, which also avoids dividing by zero.
        await m_bombDamageDealer.ApplyBombDamage(cellIndex, range, damage: 1, default, speed < MinSpeed ? 0f : 1f / speed, blast);
    }

    /// <summary>Fires the waiting bombs one after the other. Together they hit everything once only.</summary>
    private async Promise UseDelayedBombs()
    {
        GameSession session = Session;
        UHashSet<int, IntComparer> itemGuids = new(SetCapacity, Allocator.Persistent);
        UHashSet<int, IntComparer> forbiddenSlots = new(SetCapacity, Allocator.Persistent);
        TntOptions options = new() { ItemGuids = itemGuids, ForbiddenSlots = forbiddenSlots, FxQuality = FXQuality.Low };
        // Done for the whole list before the first bomb fires, because its blast may already reach
        // a later one.
        foreach (Item item in m_delayedBombs)
        {
            // None is to set off another one.
            if (item.IsValid)
                item.AddFlags(BoardFlags.DisableDefaultAction);
        }

        bool goesOn = true;
        for (int i = 0; goesOn && i < m_delayedBombs.Count; i++)
        {
            // An item can become invalid while earlier bombs go off, so this is checked again at
            // its turn.
            if (!m_delayedBombs[i].IsValid)
                continue;
            // A bomb that fails to start is logged and does not keep the remaining ones from
            // firing.
            try
            {
                UseItem(m_delayedBombs[i], BoosterTriggerType.Other, options);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }

            // Spaces only the starts, since UseItem does not wait for the blast. Five bombs start
            // over about 0.04 seconds, and their blasts overlap.
            goesOn = await session.WaitAsync(SecondsBetweenDelayedBombs);
        }

        if (goesOn)
            m_delayedBombs.Clear();
        // Blasts started above may still be using the shared sets when the loop ends, so these are
        // not freed at once.
        itemGuids.DisposeDelayed(LingerDuration).Forget();
        forbiddenSlots.DisposeDelayed(LingerDuration).Forget();
    }
}
