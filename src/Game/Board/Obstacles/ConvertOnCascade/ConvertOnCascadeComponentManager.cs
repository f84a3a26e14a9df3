/*
 * Switches clams between shut and open after moves and keeps flags, propeller data and graphics in
 * step with the level. OnComponentAlive lists each clam under an id and adds the item listeners,
 * and SetUpGraphic connects its puppet once there is one. A used move starts PollSwitchAsync,
 * which waits for the board to settle and then calls SwitchStates. Each change of level goes
 * through OnItemLevelChange, whose flags decide whether hits reach the handlers in the other half
 * of the class.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>Opens shut clams and shuts open ones after each move. Nothing hurts a shut one; any hit collects an open one.</summary>
public sealed partial class ConvertOnCascadeComponentManager :
    ComponentSystem<ConvertOnCascade>,
    IItemDesignators,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<InitializeBoardPlayableEvent>,
    IEventHandler<ItemCreatedEvent>,
    IEventHandler<MoveUsedEvent>,
    IEventHandler<BeforePropellerHitEvent>,
    IEventHandler<InitializeGraphicsEvent>,
    IEventHandler<ItemGraphicCreatedEvent>,
    IEventHandler<ItemFallStartEvent>,
    IEventHandler<ItemFallEndEvent>
{
    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate Puppet = TwoStatePuppet.Pooled<ConvertOnCascadeIdleBehavior>("clam");

    /// <summary>
    /// Set while a clam is shut and removed while it is open. The damage handler doesn't check the
    /// level, so these flags alone keep a shut clam from being collected.
    /// </summary>
    private const BoardFlags Protection = BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableReceiveLinkDamage;

    /// <summary>Lets propellers prefer any other cell to that of a shut clam.</summary>
    private const float ProtectedPenalty = 0.01f;

    /// <summary>In the order in which the items came. Those that something else has removed stay, with an invalid item.</summary>
    private readonly List<ConvertOnCascadeItemDesignator> m_itemDesignators = [];

    /// <summary>The seconds before a switch, unless there is a propeller to wait for.</summary>
    [Designer(Min = 0)]
    private float m_stateSwitchDelay = 0.25f;

    [Designer]
    private AudioClip? m_appearAudioClip;

    [Designer]
    private AudioClip? m_disappearAudioClip;

    /// <summary>
    /// The last id given out. Ids start at 1 and only go up, so one isn't given to a second clam
    /// when the first is removed.
    /// </summary>
    private int m_id;

    /// <summary>For the last move none shuts.</summary>
    private bool m_forceSecondState;
    /// <summary>
    /// True from the first move until just before the switch. A wait that fails leaves it set, and
    /// ResolveDependencies clears it for the next session.
    /// </summary>
    private bool m_polling;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_spriteRendererPool = sceneContainer.Resolve<SpriteRendererPool>();
        m_polling = false;
        m_forceSecondState = false;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.Last);
        eventManager.AddListener<InitializeBoardPlayableEvent>(this);
        eventManager.AddListener<ItemCreatedEvent>(this);
    }

    /// <summary>
    /// An unknown id gives index -1, which At turns into null.
    /// </summary>
    public ConvertOnCascadeItemDesignator? GetDesignator(int id) => At(m_itemDesignators.FindIndex(designator => designator.Id == id));

    public ConvertOnCascadeItemDesignator? GetDesignator(Item item) => At(IndexOf(item));

    public void RemoveDesignator(Item item)
    {
        if (IndexOf(item) is >= 0 and var index)
            m_itemDesignators.RemoveAt(index);
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        foreach ((_, Item item) in m_itemDesignators)
        {
            if (item.IsValid && !SetUpGraphic(item))
                return;
        }
    }

    public void OnEventReceived(ref InitializeBoardPlayableEvent evt)
    {
        // Added only once the board is playable, so nothing before that can start a switch.
        EventManager.AddListener<MoveUsedEvent>(this);
        EventManager.AddListener<BeforePropellerHitEvent>(this);
    }

    public void OnEventReceived(ref ItemCreatedEvent evt)
    {
        // Comes for items of all kinds; only listed ones go on. Setting the level an item already
        // has looks idle, but it gives a new clam the flags and propeller data that fit its first
        // state.
        if (IndexOf(evt.Item) >= 0)
            OnItemLevelChange(evt.Item, evt.Item.Level);
    }

    public void OnEventReceived(ref InitializeGraphicsEvent evt)
    {
        // Needed once per item, so it stops listening before it sets up the graphic.
        EventManager.RemoveItemListener<InitializeGraphicsEvent>(this, evt.Item);
        SetUpGraphic(evt.Item);
    }

    /// <summary>Items that come during play get no other notice.</summary>
    public void OnEventReceived(ref ItemGraphicCreatedEvent evt) => SetUpGraphic(evt.Item);

    public void OnEventReceived(ref ItemFallStartEvent evt) => TwoStatePuppet.Trigger(evt.Item, TwoStatePuppet.FellDown);

    public void OnEventReceived(ref ItemFallEndEvent evt) => TwoStatePuppet.Trigger(evt.Item, TwoStatePuppet.Landed);

    public void OnEventReceived(ref MoveUsedEvent evt)
    {
        if (m_itemDesignators.Count == 0)
            return;
        // With 2 moves left the open clams shut as usual. With 1 or 0 left they stay open, and
        // only shut ones change. The flag is read when the wait ends, so the latest move decides.
        m_forceSecondState = evt.MovesLeftAfterUse < 2;
        PollSwitchAsync().Forget();
    }

    public void OnEventReceived(ref BeforePropellerHitEvent evt)
    {
        foreach ((_, Item item) in m_itemDesignators)
        {
            // The penalty only breaks near ties: of two cells at equal priority, the one with the
            // shut clam ends 0.01 lower. A clam under another item gets none.
            if (item.IsValid && item.Level == TwoStatePuppet.Shut && !BoardManager.HasItemOnTop(item))
                evt.AdditionalPriorities[item.Address.Slot] -= ProtectedPenalty;
        }
    }

    /// <param name="forceSecondState">Leaves the open ones as they are.</param>
    public void SwitchStates(bool forceSecondState)
    {
        // Runs backwards because a switch sends events, and if a listener removes the current
        // clam, those still to come keep their indexes.
        for (int i = m_itemDesignators.Count - 1; i >= 0; i--)
        {
            Item item = m_itemDesignators[i].Item;
            if (item.IsValid && (!forceSecondState || item.Level <= TwoStatePuppet.Shut))
                SwitchState(item);
        }
    }

    public void SwitchState(Item item)
    {
        // Read before the next line changes the level; the trigger and the sound below depend on
        // the old state.
        bool opens = item.Level == TwoStatePuppet.Shut;
        OnItemLevelChange(item, opens ? TwoStatePuppet.Open : TwoStatePuppet.Shut);
        // Without a puppet the level still changes and the sound still plays.
        if (ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet))
        {
            // The new state's layer plays the way into it.
            puppet.SetLayerWeight(item.Level, 1f);
            puppet.Animator.SetInt(TwoStatePuppet.Level, item.Level);
            puppet.Animator.TrySetTrigger(opens ? TwoStatePuppet.LevelUp : TwoStatePuppet.LevelDown);
        }

        Session.AudioManager.QueueAudio(opens ? m_appearAudioClip : m_disappearAudioClip);
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<ConvertOnCascade> evt)
    {
        // An item that is already listed keeps its id, so callbacks connected under that id still
        // find it.
        if (IndexOf(evt.Item) < 0)
            m_itemDesignators.Add(new ConvertOnCascadeItemDesignator(++m_id, evt.Item));
        EventManager.AddItemListener<ItemFallEndEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemFallStartEvent>(this, evt.Item);
        EventManager.AddItemListener<InitializeGraphicsEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemGraphicCreatedEvent>(this, evt.Item);
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_itemDesignators.Clear();
        // Tweens run outside this system, so they have to be stopped here as well.
        EndFlights();
    }

    private ConvertOnCascadeItemDesignator? At(int index) => index >= 0 ? m_itemDesignators[index] : null;

    /// <summary>Asked for every item that is created, so it allocates nothing.</summary>
    private int IndexOf(Item item)
    {
        for (int i = 0; i < m_itemDesignators.Count; i++)
        {
            if (m_itemDesignators[i].Item.Equals(item))
                return i;
        }

        return -1;
    }

    private bool SetUpGraphic(Item item)
    {
        // Needs both the puppet and a place in the list. If either is missing, nothing is
        // connected and the caller gets false.
        if (TwoStatePuppet.Require(item) is not { } puppet || GetDesignator(item) is not { } designator)
            return false;
        // The callbacks get the id and not the index, which shifts when RemoveDesignator takes out
        // an earlier clam.
        foreach (ConvertOnCascadeIdleBehavior callback in TwoStatePuppet.Connect<ConvertOnCascadeIdleBehavior>(puppet, Session, designator.Id))
            callback.ConvertOnCascadeComponentManager = this;
        // The level goes in before the trigger, so the animator already knows the state when it
        // reacts.
        puppet.Animator.SetInt(TwoStatePuppet.Level, item.Level);
        puppet.Animator.TrySetTrigger(TwoStatePuppet.Idle);
        return true;
    }

    /// <summary>A move that is made meanwhile joins the switch that is pending.</summary>
    private async Promise PollSwitchAsync()
    {
        if (m_polling)
            return;
        m_polling = true;
        GameSession session = Session;
        // Both waits return false when there is nothing to go on with, and then no clam switches.
        if (!await SettleCycle.WaitAsync(session))
            return;
        Log.Message("ConvertOnCascadeComponentManager: no instability");
        if (!await SettleCycle.WaitForPropellersOrDelayAsync(session, m_stateSwitchDelay))
            return;
        Log.Message("ConvertOnCascadeComponentManager: stable and bomb explosion finished");
        // Cleared before the switch, so a move used from now on starts a wait of its own.
        m_polling = false;
        SwitchStates(m_forceSecondState);
    }

    private void OnItemLevelChange(Item item, int newLevel)
    {
        // Leaves level and flags untouched when the item lacks the data that ConvertOnCascade
        // sets.
        if (!ItemManager.HasComponent<ConvertOnCascadeComponentData>(item))
        {
            EngineLog.Error("ConvertOnCascadeComponentManager: OnItemLevelChange: invalid component");
            return;
        }

        item.Data.Level = newLevel;
        bool isShut = newLevel == TwoStatePuppet.Shut;
        if (isShut)
            item.AddFlags(Protection);
        else
            item.RemoveFlags(Protection);
        // Propeller data from the last state, or from elsewhere, is dropped first, so the item has
        // just the set made below.
        if (ItemManager.HasComponent<MultiLevelPropellerData>(item))
            ItemManager.RemoveComponent<MultiLevelPropellerData>(item);
        // A shut clam is worth 0, can't be killed and is left out of the calculation; an open one
        // is worth 1 and can be killed.
        ItemManager.SetComponent(item, new MultiLevelPropellerData(
            Value: isShut ? 0f : 1f, BlockOnKill: false, CanBeKilled: !isShut, IgnoreOnLastMove: false, IgnoreLevel: true, IgnoreSlot: false,
            DontCalculate: isShut, GiveExtraPriorityAtLastLevel: false, ExtraPriorityForLastLevel: 0.1f));
        // Sent last, so whoever recalculates on it reads the new level, flags and propeller data
        // together.
        EventManager.SendEvent(new OnPriortyChangedEvent(item));
    }
}
