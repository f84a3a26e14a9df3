/*
 * Follows the items that carry a ReachBottomDestroy component and drives their puppets' animators.
 * OnComponentAlive subscribes to each item's own events. The graphic events lead to
 * PrepareGraphic, which ties a puppet to its item and gives the puppet's idle states the managers
 * they report through. Such a state later sends ReachBottomDestroyIdleStartEvent, which comes back
 * here and ends in PlayIdleAnimation. The end of a fall, a swap and the end of a spawn animation
 * ask IsAtBottom, and an item for which it holds goes to Animate.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Collects the items that come to rest where nothing lies below them, and moves their puppets until then.</summary>
public sealed partial class ReachBottomDestroyComponentManager :
    ComponentInteractionSystem<ReachBottomDestroy>,
    IEventHandler<InitializeGraphicsEvent>,
    IEventHandler<ItemGraphicCreatedEvent>,
    IEventHandler<ItemFallStartEvent>,
    IEventHandler<ItemFallStepEvent>,
    IEventHandler<ItemFallEndEvent>,
    IEventHandler<ObstacleSwappedEvent>,
    IEventHandler<OnItemSpawnAnimationCompletedEvent>,
    IEventHandler<ReachBottomDestroyIdleStartEvent>
{
    /// <summary>
    /// About one idle animation in twelve is heard.
    /// </summary>
    private const float IdleSoundChance = 0.08f;

    private static readonly int s_isFalling = AnimatorHash.Of("is_falling");
    private static readonly int s_idleCycleOffset = AnimatorHash.Of("idle_cycle_offset");
    private static readonly int s_idle = AnimatorHash.Of("idle");
    private static readonly int s_idleAnimId = AnimatorHash.Of("idle_anim_id");
    private static readonly int s_onTouch = AnimatorHash.Of("on_touch");
    private static readonly int s_flyFinished = AnimatorHash.Of("FlyFinished");

    /// <summary>The shortest and the longest rest between two idle animations, in seconds.</summary>
    [Designer]
    private Vector2 m_idleAnimationRange = new(0f, 1f);

    /// <summary>Keeps the items from breathing in step.</summary>
    [Designer]
    private Vector2 m_idleAnimationPlayOffset = new(0f, 1f);

    private GoalViewManager m_goalViewManager = null!;
    private CascadeManager m_cascadeManager = null!;

    protected override bool UseMoveOnInteraction => false;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_goalViewManager = sceneContainer.Resolve<GoalViewManager>();
        m_cascadeManager = boardContainer.Resolve<CascadeManager>();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // Heard for the whole board, while OnComponentAlive subscribes item by item.
        eventManager.AddListener<BeforePropellerHitEvent>(this);
    }

    /// <summary>Whether the board ends below the item, wherever it could fall.</summary>
    public bool IsAtBottom(Item item)
    {
        (int column, int row) = ToCoord(item.Address.Slot);
        // An item that may fall crosswise can also leave its column by one. From column 4, row 3
        // the loop looks at columns 3, 4 and 5 of row 2; with DisableCrossFall it looks at column
        // 4 alone.
        int reach = item.Flags.ContainsAny(BoardFlags.DisableCrossFall) ? 0 : 1;
        for (int x = column - reach; x <= column + reach; x++)
        {
            // One cell that could take the item or let it through is enough to say no. Cells that
            // ToIndex doesn't find, disabled ones without fall-through and those drawn outside the
            // board don't count as a way down.
            if (ToIndex(x, row - 1, out int cell)
                && (BoardManager.GetSlotEnabled(cell) || BoardManager.GetSlotFallThrough(cell))
                && !BoardManager.AnyFlags(cell, BoardFlags.RenderOutsideBoard))
            {
                return false;
            }
        }

        return true;
    }

    public void PlayIdleAnimation(Item item, int idleAnimationToPlay)
    {
        // Without a puppet there is no sound either.
        if (!ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet))
            return;
        if (RandomCache.NextBool(IdleSoundChance))
            Session.AudioManager.QueueAudio(item.Template.GetComponent<ReachBottomDestroy>().DestroySound);
        // The number is set before the trigger, so that the animator doesn't start with the number
        // of the idle before.
        puppet.Animator.SetInt(s_idleAnimId, idleAnimationToPlay);
        puppet.Animator.SetTrigger(s_idle);
    }

    public void OnEventReceived(ref InitializeGraphicsEvent evt) => PrepareGraphic(evt.Item);

    /// <summary>Items that come in the course of the level get only this one.</summary>
    public void OnEventReceived(ref ItemGraphicCreatedEvent evt) => PrepareGraphic(evt.Item);

    /// <summary>
    /// The flag stays set through all steps of the fall, until ItemFallEndEvent clears it.
    /// </summary>
    public void OnEventReceived(ref ItemFallStartEvent evt)
    {
        if (ObstacleGraphics.TryGet(evt.Item, out SkeletalAnimatorHelper? puppet))
            puppet.Animator.SetBool(s_isFalling, true);
    }

    /// <summary>
    /// The event that goes out carries no data, so its receivers learn that something fell a step,
    /// but not which item.
    /// </summary>
    public void OnEventReceived(ref ItemFallStepEvent evt) => EventManager.SendEvent(new BirdFallStepEvent());

    public void OnEventReceived(ref ItemFallEndEvent evt)
    {
        if (!ObstacleGraphics.TryGet(evt.Item, out SkeletalAnimatorHelper? puppet))
            return;
        puppet.Animator.SetBool(s_isFalling, false);
        // An idle state may have reported during the fall. Its trigger would otherwise still be
        // waiting and could start an idle animation on landing.
        puppet.Animator.ResetTrigger(s_idle);
        if (IsAtBottom(evt.Item))
            Animate(evt.Item, puppet);
    }

    public void OnEventReceived(ref OnItemSpawnAnimationCompletedEvent evt)
    {
        // Does nothing if one of the graphic events has already prepared this puppet for the item.
        PrepareGraphic(evt.Item);
        if (!ObstacleGraphics.TryGet(evt.Item, out SkeletalAnimatorHelper? puppet) || !IsAtBottom(evt.Item))
            return;
        // Cleared before Animate, so that a trigger left from the flight can't interfere with what
        // is played next.
        puppet.Animator.ResetTrigger(s_flyFinished);
        Animate(evt.Item, puppet);
    }

    public void OnEventReceived(ref ObstacleSwappedEvent evt)
    {
        Log.Message($"obstacle swapped, {ToCoord(evt.Item.Address.Slot)}");
        // An item without a puppet has nothing to animate and is destroyed at once, wherever it
        // lies. One with a puppet goes on only if it is at the bottom.
        if (!ObstacleGraphics.TryGet(evt.Item, out SkeletalAnimatorHelper? puppet))
            ItemManager.DestroyItem(evt.Item);
        else if (IsAtBottom(evt.Item))
            Animate(evt.Item, puppet);
    }

    public void OnEventReceived(ref ReachBottomDestroyIdleStartEvent evt) => PlayIdleAnimation(evt.Item, evt.IdleAnimationId);

    protected override void OnComponentAlive(ref ComponentAliveEvent<ReachBottomDestroy> evt)
    {
        base.OnComponentAlive(ref evt);
        // Each event here has its IEventHandler in the head of the class. A further one for single
        // items needs both, the interface and a subscription.
        EventManager.AddItemListener<ItemFallStartEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemFallStepEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemFallEndEvent>(this, evt.Item);
        EventManager.AddItemListener<InitializeGraphicsEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemGraphicCreatedEvent>(this, evt.Item);
        EventManager.AddItemListener<ReachBottomDestroyIdleStartEvent>(this, evt.Item);
        EventManager.AddItemListener<ObstacleSwappedEvent>(this, evt.Item);
        EventManager.AddItemListener<OnItemSpawnAnimationCompletedEvent>(this, evt.Item);
    }

    protected override void OnInteraction(ref InteractItemCommand evt)
    {
        // A touch only makes the puppet react; nothing happens to the item here.
        if (ObstacleGraphics.TryGet(evt.Item, out SkeletalAnimatorHelper? puppet))
            puppet.Animator.SetTrigger(s_onTouch);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_goalViewManager = null!;
    }

    private void PrepareGraphic(Item item)
    {
        // The id on the puppet marks it as prepared. This makes repeated calls harmless, and a
        // puppet that comes back for another item has a different id and is prepared anew.
        if (!ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet) || puppet.ItemGuid == item.Id)
            return;
        puppet.ItemGuid = item.Id;
        Animator animator = puppet.Animator;
        animator.SetFloat(s_idleCycleOffset, Session.Random.GetFloat(m_idleAnimationPlayOffset.X, m_idleAnimationPlayOffset.Y));
        animator.KeepsStateWhenInactive = true;
        animator.RestoresPoseWhenInactive = false;
        List<ReachBottomDestroyIdleBehavior> idles = [];
        animator.GetCallbacks(idles);
        foreach (ReachBottomDestroyIdleBehavior idle in idles)
        {
            // The idle state uses its ItemManager without a null check when it reports, so it has
            // to be set before the first rest is over. Until DelayRange is set, that rest lasts
            // zero seconds.
            idle.ItemManager = ItemManager;
            idle.BoardEventManager = EventManager;
            idle.DelayRange = m_idleAnimationRange;
        }
    }
}
