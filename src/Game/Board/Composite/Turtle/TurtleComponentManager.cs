/*
 * Runs turtles by the Charges count on each item. HandleDamage raises it and either opens the
 * turtle and notes it in m_itemsToClose, or collects it. MoveUsedEvent hands the noted turtles to
 * PollSwitchAsync, which waits for the board and then closes those that still exist. ShowChange
 * plays the opening and the closing, and changes the puppet's state when the animation has run.
 * Idling is a loop beside this: TurtleIdleStartEvent leads to PlayIdleAnimation, which schedules
 * the next trigger.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>Lets a hit lure a turtle out of its shell and a second one collect it. It hides again when the next move has played out.</summary>
public sealed class TurtleComponentManager :
    ComponentSystem<Turtle>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<MoveUsedEvent>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>,
    IEventHandler<InitializeGraphicsEvent>,
    IEventHandler<ItemGraphicCreatedEvent>,
    IEventHandler<ItemFallStartEvent>,
    IEventHandler<ItemFallEndEvent>,
    IEventHandler<TurtleIdleStartEvent>
{
    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate Puppet = TwoStatePuppet.Pooled<TurtleIdleBehavior>("turtle");

    private const float BlastSeconds = 0.21667f;
    private const float FlightSeconds = 0.7f;
    private const float ShrinkSeconds = 0.15f;
    private const float SnapSeconds = 0.05f;
    private const float CurveStrength = 0.5f;
    private const int PathSamples = 32;

    private static readonly int s_blast = AnimatorHash.Of("blast");
    private static readonly int s_changingState = AnimatorHash.Of("changing-state");

    /// <summary>Has no closure, since turtles idle on a board that rests.</summary>
    private static readonly FixedLoopCallback s_idleAgain = static (FixedLoop _, ref ContextParams cp, int _, long _, ref long _) =>
    {
        // Looked up by its id after the pause, since the turtle may have been collected by then.
        // In that case the idle loop ends here.
        if (((ItemManager)cp.Context1!).TryGetItem(cp.IntValue, out Item item))
            TwoStatePuppet.Trigger(item, TwoStatePuppet.Idle);
    };

    /// <summary>Opened since the last move was made.</summary>
    private readonly List<Item> m_itemsToClose = [];

    /// <summary>The seconds before turtles close, unless there is a propeller to wait for.</summary>
    [Designer(Min = 0)]
    private float m_stateSwitchDelay = 0.3f;

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this);
    }

    public void OnEventReceived(ref InitializeBoardEvent evt) => EventManager.AddListener<MoveUsedEvent>(this, Priority.High);

    public void OnEventReceived(ref MoveUsedEvent evt)
    {
        if (m_itemsToClose.Count == 0)
            return;
        // Gets its own copy, because the list is cleared at once and then gathers the turtles that
        // are opened after this move.
        PollSwitchAsync([.. m_itemsToClose]).Forget();
        m_itemsToClose.Clear();
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        // Consumed even if the target is no longer valid; HandleDamage checks that itself.
        evt.IsConsumed = true;
        HandleDamage(evt.TargetItem);
    }

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        evt.IsConsumed = true;
        HandleDamage(evt.TargetItem);
    }

    public void OnEventReceived(ref InitializeGraphicsEvent evt) => SetUpGraphic(evt.Item);

    /// <summary>Turtles that come during play get no other notice.</summary>
    public void OnEventReceived(ref ItemGraphicCreatedEvent evt) => SetUpGraphic(evt.Item);

    public void OnEventReceived(ref ItemFallStartEvent evt) => TwoStatePuppet.Trigger(evt.Item, TwoStatePuppet.FellDown);

    public void OnEventReceived(ref ItemFallEndEvent evt)
    {
        GraphicManager graphics = Session.GraphicManager;
        if (!graphics.TryGetOwnedHandle(evt.Item, out GraphicHandle graphic))
            return;
        // Whatever still moves the graphic is stopped first, so that two tweens do not pull at it
        // while it slides onto its cell in 0.05 seconds.
        graphics.GetGraphic(graphic).PositionTweenHandle.Kill();
        graphics.AnimatePosition(graphic, evt.Item.Address.Slot, SnapSeconds, JTEase.Linear);
        TwoStatePuppet.Trigger(evt.Item, TwoStatePuppet.Landed);
    }

    public void OnEventReceived(ref TurtleIdleStartEvent evt) => PlayIdleAnimation(evt.Item);

    /// <summary>One hit, however strong.</summary>
    public void HandleDamage(Item item)
    {
        if (!item.IsValid)
            return;
        // With a requirement of 2, the first hit makes the count 1 and opens the turtle. The
        // second makes it 2, which is no longer below the requirement, and collects it.
        if (++GetCharge(item).Charges < GetCharge(item).ChargeRequirement)
        {
            m_itemsToClose.Add(item);
            OpenTurtle(item);
        }
        else
        {
            // Otherwise the next move would try to close a turtle that has been collected.
            m_itemsToClose.Remove(item);
            CollectTurtle(item).Forget();
        }
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<Turtle> evt)
    {
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.High);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.High);
        EventManager.AddItemListener<InitializeGraphicsEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemGraphicCreatedEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemFallStartEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemFallEndEvent>(this, evt.Item);
        EventManager.AddItemListener<TurtleIdleStartEvent>(this, evt.Item);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_itemsToClose.Clear();
    }

    /// <summary>
    /// Rounds to the nearest millisecond: 0.21667 seconds become 217.
    /// </summary>
    private static long ToMs(float seconds) => (long)Math.Round(seconds * 1000.0);

    /// <summary>
    /// Null if the template has no Turtle; callers then pass on a null clip.
    /// </summary>
    private static Turtle? GetTurtle(Item item) => item.Template.TryGetComponent(out Turtle? turtle) ? turtle : null;

    /// <summary>
    /// Returned by reference, so that ++ and -- on Charges change the stored component and not a
    /// copy.
    /// </summary>
    private ref ChargedObstacleData GetCharge(Item item) => ref ItemManager.GetComponent<ChargedObstacleData>(item).Value;

    private void SetUpGraphic(Item item)
    {
        if (TwoStatePuppet.Require(item) is not { } puppet)
            return;
        // Links the puppet's behaviours to this manager and this item, so that their idle events
        // reach the right turtle.
        foreach (TurtleIdleBehavior callback in TwoStatePuppet.Connect<TurtleIdleBehavior>(puppet, Session, item.Id))
            callback.TurtleComponentManager = this;
        puppet.SetLayerWeight(TwoStatePuppet.Shut, 1f);
        // The first trigger sets the idle loop going; later ones come from s_idleAgain.
        puppet.Animator.TrySetTrigger(TwoStatePuppet.Idle);
    }

    private void OpenTurtle(Item item)
    {
        Session.AudioManager.QueueAudio(GetTurtle(item)?.OpenAudioClip);
        float seconds = ShowChange(item, TwoStatePuppet.LevelUp, from: TwoStatePuppet.Shut, to: TwoStatePuppet.Open);
        Log.Message($"charge duration: {seconds}");
        // Needs the count that HandleDamage has already raised.
        UpdatePriorities(item);
    }

    private void CloseTurtle(Item item)
    {
        // Goes first, since both UpdatePriorities and ShowChange read the new count.
        GetCharge(item).Charges--;
        UpdatePriorities(item);
        Session.AudioManager.QueueAudio(GetTurtle(item)?.CloseAudioClip);
        ShowChange(item, TwoStatePuppet.LevelDown, from: TwoStatePuppet.Open, to: TwoStatePuppet.Shut);
    }

    /// <summary>The old state's layer plays the change, and then the other one takes over.</summary>
    /// <returns>The seconds until then.</returns>
    private float ShowChange(Item item, int change, int from, int to)
    {
        // Without a puppet nothing is shown, but the count has changed all the same.
        if (!ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet))
            return 0f;
        float seconds = puppet.GetAnimationLength(change, from);
        puppet.Animator.TrySetTrigger(change);
        puppet.Animator.SetBool(s_changingState, true);
        // Remembers which change this is. If a turtle opens at 1 and is closed to 0 before its
        // animation ends, the callback finds another count and leaves the puppet to the newer
        // change.
        int charges = GetCharge(item).Charges;
        Session.FixedLoop.RunDelayed(ToMs(seconds), puppet, changed =>
        {
            // The turtle may have been hit again, and its puppet may show another one by now.
            if (!item.IsValid || changed.ItemGuid != item.Id || GetCharge(item).Charges != charges)
                return;
            changed.SetLayerWeight(to, 1f);
            changed.Animator.SetInt(TwoStatePuppet.Level, to);
            changed.Animator.SetBool(s_changingState, false);
        });
        return seconds;
    }

    private void UpdatePriorities(Item item)
    {
        if (!ItemManager.TryGetComponent(item, out ComponentAccess<MultiLevelPropellerData> priority))
            return;
        // With a default of 2, a shut turtle gets 2 * 1 = 2 and an open one 2 * 2 = 4. It starts
        // from the default and not from the current value, so repeated calls do not add up.
        priority.Value.Value = priority.Value.DefaultValue * (GetCharge(item).Charges + 1);
        // Propellers go by a copy of the record.
        EventManager.SendEvent(new OnPriortyChangedEvent(item));
    }

    private async Promise PollSwitchAsync(Item[] itemsToClose)
    {
        GameSession session = Session;
        // If either wait returns false, the turtles are not closed.
        if (!await SettleCycle.WaitAsync(session) || !await SettleCycle.WaitForPropellersOrDelayAsync(session, m_stateSwitchDelay))
            return;
        foreach (Item item in itemsToClose)
        {
            // A second hit during the wait takes a turtle out of m_itemsToClose but not out of
            // this copy, so those that are gone are passed over here.
            if (item.IsValid)
                CloseTurtle(item);
        }
    }

    private async Promise CollectTurtle(Item item)
    {
        GameSession session = Session;
        GraphicManager graphics = Session.GraphicManager;
        // The clip is read from the item's template before GoalFlight.Collect takes the item over.
        // After that the graphic is reached through the flight.
        session.AudioManager.QueueAudio(GetTurtle(item)?.CollectAudioClip);
        using GoalFlight flight = GoalFlight.Collect(session, item);
        flight.ShowShine = false;
        // Without a flight or a puppet there is nothing to animate, and the flight is disposed of
        // on return.
        if (!flight.IsFlying || !ObstacleGraphics.TryGet(flight.Graphic, out SkeletalAnimatorHelper? puppet))
            return;
        puppet.Animator.SetTrigger(s_blast);
        // Lasts for the blast, 217 milliseconds, and does not depend on how the flight goes.
        session.StabilityManager.AddInstability(this, ToMs(BlastSeconds));
        Vector3 start = puppet.Transform.Position;
        // Without a target the turtle does not move, but it still blasts and shrinks where it is.
        if (flight.TryGetTarget(out Vector3 goal))
        {
            Vector3[] bend = TweenPathUtility.GetBentPathArray(start, goal, CurveStrength, normalizeBend: true, randomizeCurveDirection: false);
            TweenPathData path = TweenPathUtility.GetPathFrom3Points(bend[0], bend[1], bend[2], PathSamples);
            graphics.AnimatePath(flight.Graphic, path, FlightSeconds, JTEase.OutQuad).SetDelay(BlastSeconds);
        }

        // Runs beside the tweens without being awaited, and raises the puppet when the blast is
        // over and the flight begins.
        LiftLaterAsync(flight, BlastSeconds).Forget();
        // The shrinking is delayed by 0.21667 + 0.7 - 0.15 = 0.76667 seconds, so that it ends
        // together with the flight at 0.91667. Only then is the animator reset, and only if the
        // wait succeeded.
        TweenHandle shrinking = graphics.AnimateScale(flight.Graphic, Vector2.Zero, ShrinkSeconds, JTEase.OutQuint);
        if (await flight.WaitAsync(shrinking.SetDelay(BlastSeconds + FlightSeconds - ShrinkSeconds)))
            puppet.ResetAnimator();
    }

    private async Promise LiftLaterAsync(GoalFlight flight, float delay)
    {
        // If the wait returns false, the graphic's sorting is left as it is.
        if (await flight.WaitAsync(delay))
            Session.GraphicManager.SetSorting(flight.Graphic, BoardOrder.FlyingPuppet);
    }

    /// <summary>Arranges for the next idle, whose start leads here again.</summary>
    private void PlayIdleAnimation(Item item)
    {
        if (!item.IsValid)
        {
            Log.Message("item not valid.");
            return;
        }

        if (TwoStatePuppet.Require(item) is not { } puppet)
            return;
        // Drops a trigger that is still pending, so that it does not start another idle before the
        // pause is over.
        puppet.Animator.ResetTrigger(TwoStatePuppet.Idle);
        TurtleData data = ItemManager.GetComponent<TurtleData>(item).Value;
        float pause = Session.Random.GetFloat(data.IdleAnimationOffsetRangeStart, data.IdleAnimationOffsetRangeEnd);
        // The pause is cut to whole seconds: 3.8 becomes 3000 milliseconds, and anything below 1
        // becomes 0. Only the id is handed over, and s_idleAgain finds the item by it.
        Session.FixedLoop.RunDelayed(ToMs(MathF.Truncate(pause)), new ContextParams(ItemManager) { IntValue = item.Id }, s_idleAgain);
    }
}
