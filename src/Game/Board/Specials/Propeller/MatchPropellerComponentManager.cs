using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Specials;

/// <summary>Flies propellers.</summary>
public sealed partial class MatchPropellerComponentManager : ComponentInteractionSystem<MatchPropeller>, IEventHandler<BombDamageEvent>
{
    private const int AreaCapacity = 25;
    private const float FadeInDuration = 0.25f;
    private const float FadeOutDuration = 0.15f;

    private BombDamageDealer m_bombDamageDealer = null!;
    private int m_midAirCount;
    private int m_lastFlightIndex;
    private bool m_isMidAirSoundOn;
    private bool m_isMidAirHapticOn;

    [Designer]
    private VibrationPreset? m_takeOffVibration;

    [Designer]
    private VibrationPreset? m_landVibration;

    /// <summary>Goes on as long as any propeller flies.</summary>
    [Designer]
    private AudioClip? m_midAirSfx;

    /// <summary>Repeated as long as any propeller flies.</summary>
    [Designer]
    private HapticTimelineAsset? m_midAirHaptic;

    [Designer(Min = 0.01)]
    private float m_midAirHapticInterval = 0.15f;

    [Designer(Min = 0)]
    private float m_midAirSfxVolume = 0.2f;

    /// <summary>The seconds that the damage around the start takes for each cell of distance.</summary>
    [Designer(Min = 0)]
    private float m_takeOffDamageDelay = 0.1f;

    /// <summary>How far on its way a propeller thinks about its target again, each from 0 to 1.</summary>
    [Designer]
    private float[] m_retargetPoints = [];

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
        m_midAirCount = m_lastFlightIndex = 0;
        m_lastPriorities = new float[SlotCount];
    }

    /// <summary>Whether any propeller is in the air.</summary>
    public bool HasActive() => m_midAirCount > 0;

    /// <summary>One more is in the air, and is heard and felt until the last has landed.</summary>
    public void IncrementPropellerCount()
    {
        m_midAirCount++;
        PlayMidAirSoundAsync().Forget();
        PlayMidAirHapticAsync().Forget();
    }

    public void DecrementPropellerCount() => m_midAirCount--;

    /// <summary>Fires a propeller item.</summary>
    /// <param name="isInternal">Without damage around the start.</param>
    /// <param name="sourceIndices">The cells that the action came from.</param>
    public void UseItem(Item item, BoosterTriggerType triggerType, bool isInternal, int[]? sourceIndices)
    {
        MatchPropellerData data = ItemManager.GetComponent<MatchPropellerData>(item).Value;
        int slot = item.Address.Slot;
        GraphicHandle graphic = Session.GraphicManager.ReleaseOwnership(item);
        ItemManager.DestroyItem(item);
        UsePropeller(slot, count: 1, data, isCombo: false, triggerType, graphic, isInternal, sourceIndices);
    }

    /// <summary>How much the propeller would hit now. It always hits something where it comes down.</summary>
    public float GetPotentialHitScore(Item item)
    {
        float score = PropellerSolver.GetPotentialHitScore<MatchPropellerData>(Session, item, static data => data.TakeOffRange);
        return item.IsValid && ItemManager.HasComponent<MatchPropellerData>(item) ? score + 1f : score;
    }

    /// <summary>Keeps propellers away from a slot that others are about to hit.</summary>
    public void AddPendingHit(int slotIndex, int count) => PropellerSolver.AddPendingHitCount(slotIndex, count);

    /// <inheritdoc cref="AddPendingHit"/>
    public void RemovePendingHit(int slotIndex, int count) => PropellerSolver.AddPendingHitCount(slotIndex, -count);

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        evt.IsConsumed = true;
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.TargetItem, BoosterTriggerType.Damage));
        UseItem(evt.TargetItem, BoosterTriggerType.Damage, isInternal: false, [evt.TargetItem.Address.Slot, evt.TargetSlot]);
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<MatchPropeller> evt)
    {
        base.OnComponentAlive(ref evt);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
    }

    protected override void OnInteraction(ref InteractItemCommand evt)
    {
        evt.IsConsumed = true;
        BoosterTriggerType triggerType = evt.IsInternal ? BoosterTriggerType.Other : BoosterTriggerType.Input;
        EventManager.SendEvent(new BoosterTriggeredEvent(evt.Item, triggerType));
        UseItem(evt.Item, triggerType, evt.IsInternal, [evt.FromIndex, evt.Item.Address.Slot]);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        PropellerSolver.Dispose();
    }

    private void AnnounceTakeOff(int cellIndex, RangeParameters range) =>
        EventManager.SendEvent(new OnPropellerTakeOffDamageEvent(cellIndex, range));

    /// <summary>Tells the others what a propeller is about to hit, or no longer.</summary>
    private void AnnounceTarget(PropellerFlight flight, int addition, bool isRetarget, bool hasHit = false)
    {
        UnsafeList<int> cells = new(AreaCapacity, Allocator.Persistent);
        foreach (int cell in IndexIterationUtility.GetIterator(flight.Target, flight.Data.LandingRange, Width, Height))
            cells.Add(cell);
        CountHits(flight, addition);
        EventManager.SendEvent(new OnPropellerTargetChangedEvent(cells, flight.Index, isRetarget, hasHit));
    }

    private void CountHits(PropellerFlight flight, int addition)
    {
        if (flight.Target < 0)
            return;
        foreach (int cell in IndexIterationUtility.GetIterator(flight.Target, flight.Data.LandingRange, Width, Height))
            PropellerSolver.AddPendingHitCount(cell, addition);
    }

    private async Promise PlayMidAirSoundAsync()
    {
        // One that is fading out comes back by itself.
        if (m_isMidAirSoundOn || m_midAirSfx is null)
            return;
        m_isMidAirSoundOn = true;
        GameSession session = Session;
        using (SfxPlayer.Instance.RentSource(out AudioSource source))
        {
            source.Clip = m_midAirSfx;
            source.Volume = 0f;
            source.Loop = true;
            source.Play();
            for (bool goesOn = true; goesOn && HasActive();)
            {
                using (source.JTVolume(m_midAirSfxVolume * SfxPlayer.Instance.GetVolume(), FadeInDuration))
                {
                    while (goesOn && HasActive())
                        goesOn = await session.NextFrameAsync();
                }

                // It fades out after the session, too.
                goesOn = await session.WaitAsync(source.JTVolume(0f, FadeOutDuration));
            }
        }

        if (session.IsCurrent)
            m_isMidAirSoundOn = false;
    }

    private async Promise PlayMidAirHapticAsync()
    {
        if (m_isMidAirHapticOn || m_midAirHaptic is null)
            return;

        m_isMidAirHapticOn = true;
        while (true)
        {
            if (!await Session.WaitAsync(m_midAirHapticInterval))
                return;
            if (!HasActive())
                break;
            HapticPlayer.PlayTimeline(m_midAirHaptic);
        }

        m_isMidAirHapticOn = false;
    }
}
