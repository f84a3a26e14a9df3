/*
 * Runs the mailboxes, which turn hits into letters that fly to a goal's counter. Both damage
 * handlers consume the hit and call UseMailBox, which takes one from the shared
 * m_requiredMailCount, shows the hit and starts a flight without waiting for it. The flight runs
 * from PlayPhotoAnimationDelayed through AnimateTowardsCounter, with one GoalFlight handed along.
 * A mailbox is open as long as it has its MailBoxData, and Close removes that once
 * GoalCompletedEvent names its chain. LateInitialize has to read the count before the first hit,
 * or nothing is posted.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets every hit on a mailbox post one letter to its goal, and closes the mailboxes once the goal is reached.</summary>
[After<BoardInitializer>("because it reads its goal from the finished board")]
public sealed class MailBoxComponentManager :
    ComponentSystem<MailBox>, IEventHandler<LinkDamageEvent>, IEventHandler<BombDamageEvent>, IEventHandler<GoalCompletedEvent>
{
    [BoardPool(capacity: 6)]
    public static readonly PoolTemplate Puppet = PuppetRig.Pooled("mailbox");

    private const long CollectSoundDelayMs = 200;
    private const int RevealOrders = 100;
    private const float FlightSwell = 1.15f;
    private const float FlightShrink = 0.25f;

    private static readonly int s_shoot = AnimatorHash.Of("shoot");
    private static readonly int s_actionId = AnimatorHash.Of("action_id");
    private static readonly int s_close = AnimatorHash.Of("close");

    /// <summary>
    /// Closed mailboxes stay in the list; IsOpen sorts them out.
    /// </summary>
    private readonly List<Item> m_mailBoxItems = [];

    /// <summary>From the mailbox's cell to where the letter appears.</summary>
    [Designer]
    private Vector3 m_cardOffset;

    /// <summary>Seconds of flight for each square root of a cell.</summary>
    [Designer(Min = 0)]
    private float m_animDuration = 0.3f;

    /// <summary>
    /// Each flight draws its detour between this and m_detourMax, so letters from the same mailbox
    /// can take different curves.
    /// </summary>
    [Designer]
    private float m_detourMin = 0.75f;

    [Designer]
    private float m_detourMax = 1.5f;

    /// <summary>The seconds that a letter stays at its mailbox.</summary>
    [Designer(Min = 0)]
    private float m_revealDuration = 0.3f;

    [Designer]
    private float m_rotationSpeed = 1f;

    [Designer]
    private EaseSelector m_animEase = EaseSelector.FromBuiltIn(JTEase.Linear);

    /// <summary>The mailbox keeps the scale at which this ends.</summary>
    [Designer]
    private EaseSelector m_hitScaleEase;

    [Designer(Min = 0)]
    private float m_hitScaleDuration = 0.75f;

    [Designer]
    private float m_hitScale = 2f;

    /// <summary>Played where a letter appears.</summary>
    [Designer]
    private ParticleSystemReference? m_postParticle;

    /// <summary>The goal whose count limits the letters of a level.</summary>
    [Designer]
    private ChainId m_goalTargetChainId;

    /// <summary>The letters that all mailboxes together may still post.</summary>
    private int m_requiredMailCount;

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<GoalCompletedEvent>(this);
    }

    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        WinConditionManager goals = session.WinConditionManager;
        // Read once; from here on only UseMailBox lowers it. A level without goals gets 0, so its
        // mailboxes post nothing.
        m_requiredMailCount = goals.Targets.Count > 0 ? goals.GetCounter(goals.GetItemIndex(m_goalTargetChainId)) : 0;
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        // Consumed before anything is checked, so a hit that posts no letter is used up as well.
        evt.IsConsumed = true;
        UseMailBox(evt.TargetItem);
    }

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        evt.IsConsumed = true;
        UseMailBox(evt.TargetItem);
    }

    public void OnEventReceived(ref GoalCompletedEvent evt)
    {
        foreach (Item item in m_mailBoxItems)
        {
            // An item already closed fails IsOpen, so no mailbox is closed twice.
            if (IsOpen(item, out MailBoxData data) && data.GoalChain == evt.ChainId)
                Close(item);
        }
    }

    /// <summary>Posts a letter, if the mailbox is open and the goal needs another.</summary>
    public void UseMailBox(Item targetItem)
    {
        // The count is shared: with one letter left and two mailboxes hit in turn, the first posts
        // it and the second stops here without sound or movement, though it is still open.
        if (m_requiredMailCount <= 0 || !IsOpen(targetItem, out MailBoxData data) || !targetItem.Template.TryGetComponent<MailBox>(out MailBox? mailBox))
            return;
        m_requiredMailCount--;
        Session.AudioManager.QueueAudio(mailBox.ShootSound);
        // The callback gets the template's component instead of the item, so it doesn't matter
        // what has become of the item after the delay.
        Session.FixedLoop.RunDelayed(CollectSoundDelayMs, Session.AudioManager, mailBox, static (audio, box) => audio.QueueAudio(box.CollectSound));
        ShowHit(targetItem);
        // The slot and a copy of the data are handed over, so the flight goes on even if Close
        // removes the component meanwhile.
        PlayPhotoAnimationDelayed(targetItem.Address.Slot, data).Forget();
        Session.ReportHit(targetItem);
    }

    protected override void OnComponentAlive(ref ComponentAliveEvent<MailBox> evt)
    {
        m_mailBoxItems.Add(evt.Item);
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_mailBoxItems.Clear();
    }

    /// <summary>
    /// Being open means having MailBoxData; data is left at its default when the result is false.
    /// </summary>
    private bool IsOpen(Item item, out MailBoxData data)
    {
        data = default;
        if (!item.IsValid || !ItemManager.TryGetComponent(item, out ComponentAccess<MailBoxData> access))
            return false;
        data = access.Value;
        return true;
    }

    private void ShowHit(Item item)
    {
        Session.PlayEffect(m_postParticle, Session.BoardViewManager.GetSlotWorldPosition(item.Address.Slot) + m_cardOffset);
        GraphicManager graphics = Session.GraphicManager;
        if (!graphics.TryGetOwnedHandle(item, out GraphicHandle graphic))
            return;
        // A hit during the previous swell stops that tween and starts again from scale 1, so quick
        // hits don't add up.
        graphics.GetGraphic(graphic).ScaleTweenHandle.Kill();
        graphics.SetScale(graphic, Vector2.One, updateNow: true);
        graphics.AnimateScale(graphic, new Vector2(m_hitScale), m_hitScaleDuration, m_hitScaleEase);
        if (!ObstacleGraphics.TryGet(graphic, out SkeletalAnimatorHelper? puppet))
            return;
        // Set before the trigger, so the new value is in place when the shot is chosen.
        puppet.Animator.SetInt(s_actionId, RandomCache.Next(0, 2));
        puppet.Animator.SetTrigger(s_shoot);
    }

    /// <summary>The letter counts whatever becomes of its picture: no other is posted in its place.</summary>
    private async Promise PlayPhotoAnimationDelayed(int slot, MailBoxData cmpData)
    {
        GameSession session = Session;
        int chainId = LevelGoalsHelper.GetGoalChainId(cmpData.GoalChain);
        using GoalFlight flight = new(session, chainId);
        // Stops if the session is over after the frame or the template is unknown. Every early
        // return still disposes the flight through its using declaration.
        if (!await session.NextFrameAsync() || !session.ItemDatabase.TryGetItemTemplate(cmpData.SpawnTemplate, out ItemTemplate? template))
            return;
        GraphicManager graphics = session.GraphicManager;
        graphics.CreateItemGraphic(slot, template, out GraphicHandle photo);
        if (!photo.IsValid)
            return;
        // AnimateTowardsCounter and SwellAndShrink take the picture from the flight, so it must be
        // set before either runs.
        flight.Graphic = photo;
        graphics.SetPosition(photo, session.BoardViewManager.GetSlotWorldPosition(slot) + m_cardOffset, updateNow: true);
        graphics.BringToFront(photo, RandomCache.Next(0, RevealOrders));
        graphics.SetScale(photo, Vector2.One, updateNow: true);
        // Dividing by 2f keeps the half: with a Width of 9 the middle column 4 is below 4.5 and
        // counts as left, while column 5 counts as right.
        if (await flight.WaitAsync(m_revealDuration))
            await AnimateTowardsCounter(flight, session.WinConditionManager.GetItemIndex(chainId), isOnLeft: ToCoord(slot).X < Width / 2f);
    }

    private async Promise AnimateTowardsCounter(GoalFlight flight, int index, bool isOnLeft)
    {
        GraphicManager graphics = Session.GraphicManager;
        GraphicHandle photo = flight.Graphic;
        graphics.SetSorting(photo, BoardOrder.AboveHud);
        graphics.UpdateSorting(photo);
        // Both ends are put at Z 0, so depth affects neither the distance nor the path.
        Vector3 end = Session.WinConditionManager.GoalViewManager.GetPosition(index) with { Z = 0f };
        Vector3 start = graphics.GetPosition(photo) with { Z = 0f };
        graphics.SetPosition(photo, start, updateNow: true);
        // The time grows with the root of the distance: at 0.3, a distance of 4 takes 0.6 seconds
        // and one of 16 takes 1.2, so far letters fly faster.
        float duration = m_animDuration * MathF.Sqrt(Vector3.Distance(start, end));
        // Runs alongside the path and isn't awaited; its two halves together last as long as the
        // flight.
        SwellAndShrink(flight, duration / 2f).Forget();

        // The axis flips with the side of the board, so letters from the left and from the right
        // bend in opposite directions.
        SimpleTweenPathData path = PathGenerator.GeneratePathBezierArray(
            start, end, RandomCache.Next(m_detourMin, m_detourMax), isOnLeft ? -Vector3.UnitZ : Vector3.UnitZ);
        Transform transform = graphics.GetTransform(photo);
        TweenHandle tween = transform.JTPathSimpleWithRotation(path, duration, m_animEase, m_rotationSpeed, rotationOffset: 0f);
        // It ends with the graphic, should the session end first.
        graphics.GetGraphic(photo).PositionTweenHandle = tween;
        // An interrupted flight ends here, so the event below is sent only for a letter that has
        // arrived.
        if (!await flight.WaitAsync(tween))
            return;
        // The path tween has turned the letter along its way; this sets it upright again.
        transform.Rotation = Quaternion.Identity;
        EventManager.SendEvent(new GoalReachedUITargetEvent());
    }

    /// <summary>
    /// The shrinking starts only if the swelling ran to its end.
    /// </summary>
    private async Promise SwellAndShrink(GoalFlight flight, float secondsEach)
    {
        if (await flight.WaitAsync(Session.GraphicManager.AnimateScale(flight.Graphic, new Vector2(FlightSwell), secondsEach, JTEase.OutQuint)))
            Session.GraphicManager.AnimateScaleBy(flight.Graphic, new Vector2(FlightShrink), secondsEach, JTEase.InQuint);
    }

    private void Close(Item item)
    {
        // This is what closes the mailbox: from now on IsOpen is false and UseMailBox returns at
        // once.
        ItemManager.RemoveComponent<MailBoxData>(item);
        if (ItemManager.HasComponent<MultiLevelPropellerData>(item))
        {
            // Removed before the request is sent, so whoever handles it finds the item already
            // without the component.
            ItemManager.RemoveComponent<MultiLevelPropellerData>(item);
            EventManager.SendEvent(new DisablePriorityRequest(item));
        }

        item.RemoveFlags(BoardFlags.Obstacle);
        // It still swallows hits, and no tool is to be wasted on it.
        item.AddFlags(BoardFlags.DisableBombDamageDestroy);
        if (ObstacleGraphics.TryGet(item, out SkeletalAnimatorHelper? puppet))
            puppet.Animator.SetTrigger(s_close);
        if (item.Template.TryGetComponent<MailBox>(out MailBox? mailBox))
            Session.AudioManager.QueueAudio(mailBox.CloseSound);
    }
}
