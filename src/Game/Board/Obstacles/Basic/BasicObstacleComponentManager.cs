/*
 * Listens for matches, blasts and the coming destruction on each basic obstacle from the moment it
 * comes alive. Both kinds of hit end in ReceiveDamage, matches only after checks of place and
 * chain. It marks and announces the hit, then destroys the item or has Replace put one of a lower
 * level in its place under the same id. Replace hands the old graphic on if the graphic can show
 * the new level. The remaining obstacle may then shake, by a rotation offset that a tween drives
 * until it ends or the offset or session is gone.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets hits take levels off the plainest obstacles.</summary>
public sealed class BasicObstacleComponentManager :
    GameSystem,
    IEventHandler<ComponentAliveEvent<BasicObstacle>>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>,
    IEventHandler<WillDestroyItemEvent>
{
    /// <summary>Shakes and seconds that make no difference.</summary>
    private const float SmallestShake = 0.001f;
    private const float ShortestLock = 0.0001f;
    private const float ShakeRandomization = 0.5f;

    /// <summary>Degrees for a shake of 1.</summary>
    [Designer]
    private float m_shakeAngles = 5f;

    /// <summary>Seconds from side to side.</summary>
    [Designer(Min = 0.001)]
    private float m_shakePeriod = 0.1f;

    [Designer(Min = 0)]
    private float m_shakeDuration = 0.25f;

    [Designer]
    private EaseSelector m_frequencyEase = EaseSelector.Default;

    /// <summary>The strength in the course of the shake.</summary>
    [Designer]
    private EaseSelector m_strengthEase = EaseSelector.Default;

    private ItemManager m_itemManager = null!;
    private GraphicManager m_graphicManager = null!;
    private ItemDatabase m_itemDatabase = null!;
    private BoardManager m_boardManager = null!;

    /// <summary>
    /// Binding itself lets other systems resolve this manager, for instance to call ShakeItem.
    /// </summary>
    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        boardContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_itemManager = boardContainer.Resolve<ItemManager>();
        m_graphicManager = boardContainer.Resolve<GraphicManager>();
        m_boardManager = sceneContainer.Resolve<BoardManager>();
        m_itemDatabase = session.ItemDatabase;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // Only this listener is general. Those for hits and destruction are added item by item in
        // its handler, so they concern obstacles alone.
        eventManager.AddListener<ComponentAliveEvent<BasicObstacle>>(this);
    }

    public void OnEventReceived(ref ComponentAliveEvent<BasicObstacle> evt)
    {
        // CaravanComponentManager listens for the same hits at VeryHigh, because the handlers here
        // may destroy or replace the item it has to look at.
        EventManager eventManager = Session.EventManager;
        eventManager.AddItemListener<LinkDamageEvent>(this, evt.Item, Priority.High);
        eventManager.AddItemListener<BombDamageEvent>(this, evt.Item, Priority.High);
        eventManager.AddItemListener<WillDestroyItemEvent>(this, evt.Item, Priority.High);
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        if (!evt.TargetItem.IsValid)
            return;
        BasicObstacleData data = m_itemManager.GetComponent<BasicObstacleData>(evt.TargetItem).Value;
        ChainId[] chains = m_itemDatabase.GetItemTemplate(evt.TargetItem.TemplateId).GetComponent<BasicObstacle>().LinkDamageChainIds;
        // All three checks have to pass: the match lies in the obstacle's own cell or neighbours
        // may hit it, the template's list is empty or has the chain, and the single chain is unset
        // or the same. With A and B in the list and A as the single chain, a match of B does
        // nothing.
        if ((data.ReceiveNeighborLinkDamage || evt.TargetSlot == evt.OriginSlot)
            && (chains.Length == 0 || chains.Contains(evt.ChainId))
            && (!data.ChainId.IsValid || data.ChainId == evt.ChainId))
        {
            ReceiveDamage(ref evt, data, reason: -1);
        }
    }

    public void OnEventReceived(ref BombDamageEvent evt)
    {
        // Blasts have no chain or neighbour check to pass; a valid target is enough.
        if (evt.TargetItem.IsValid)
            ReceiveDamage(ref evt, m_itemManager.GetComponent<BasicObstacleData>(evt.TargetItem).Value, evt.Reason);
    }

    /// <summary>Keeps the cell out of matches for a moment, if the obstacle wants that.</summary>
    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        if (m_itemDatabase.GetItemTemplate(evt.Item.TemplateId).TryGetComponent<BasicObstacle>(out BasicObstacle? obstacle)
            && MathF.Abs(obstacle.PreventActionOnCellAfterDestroyDuration) > ShortestLock)
        {
            // The flag goes to the cell, which outlasts the item, and the destruction does not
            // wait until the time is over.
            m_boardManager.AddFlags(evt.Item.Address.Slot, BoardFlags.DisableLink, obstacle.PreventActionOnCellAfterDestroyDuration).Forget();
        }
    }

    /// <summary>Ends when the item stands still again.</summary>
    /// <param name="amount">1 for an ordinary shake.</param>
    public async Promise ShakeItem(Item item, float amount)
    {
        // Without a graphic of its own the item has nothing to turn, and the promise ends at once.
        if (!m_graphicManager.TryGetOwnedHandle(item, out GraphicHandle graphic))
            return;
        GameSession session = Session;
        RotationOffsetManager offsets = m_graphicManager.RotationOffset;
        OffsetHandle offset = offsets.Create(graphic);
        // The shake runs between this turn and its conjugate, which is the same turn backwards: an
        // amount of 1 at 5 degrees swings from -5 to 5 around the z axis.
        Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(amount * m_shakeAngles));
        // TurnOrEnd casts these back by position, the session from Context1 and the offsets from
        // Context2, so the order here has to match the casts there.
        ContextParams context = new(session, offsets);
        context.SetRawData(offset);
        using TweenHandle tween = TweenShakeUtility.JTShake(
            Quaternion.Conjugate(turn).ToFloat4(), turn.ToFloat4(), m_shakePeriod, m_shakeDuration, m_frequencyEase, m_strengthEase,
            JTInterpolation.Slerp, context, static (in cp, in data, _, current) => TurnOrEnd(cp, data.Handle, current.ToQuaternion()), ShakeRandomization);
        // The tween turns invalid when it has run out or was killed. Removing the offset then
        // takes the last turn off the graphic. If the wait returns false, the offset is not
        // touched.
        if (await session.WaitUntilAsync(tween, static tween => !tween.IsValid))
            offsets.TryRemove(offset);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_itemManager = null!;
        m_graphicManager = null!;
        m_itemDatabase = null!;
    }

    /// <summary>The item may go in the middle of a shake, and so may the session.</summary>
    private static void TurnOrEnd(in ContextParams context, TweenHandle tween, Quaternion turn)
    {
        RotationOffsetManager offsets = (RotationOffsetManager)context.Context2!;
        OffsetHandle offset = context.GetRawData<OffsetHandle>();
        // Both checks are needed in each step, since the tween runs on by itself. Killing it also
        // ends the wait in ShakeItem.
        if (((GameSession)context.Context1!).IsCurrent && offsets.IsValid(offset))
            offsets.SetValue(offset, turn);
        else
            tween.Kill();
    }

    /// <summary>
    /// The event comes by reference, so that the marks land in the caller's event and not in a
    /// copy. The reason is used only if a level remains, when Replace passes it on to DestroyItem.
    /// </summary>
    private void ReceiveDamage<T>(ref T evt, BasicObstacleData data, int reason)
        where T : struct, IEvent, IDamageEvent
    {
        GameSession session = Session;
        Item item = evt.TargetItem;
        // Damage is capped at the item's level, so the result stops at 0: level 3 with damage 2
        // leaves 1, level 2 with damage 5 leaves 0.
        int level = item.Level - Math.Min(evt.Damage, item.Level);
        // Blasts come through here too, so this setting consumes them as well as matches.
        if (data.ConsumeLinkDamage)
            evt.IsConsumed = true;
        evt.SetReceived();
        // The event is marked before this is sent, so the hit counts as received whichever way the
        // method ends.
        session.EventManager.SendEvent(new ObstacleDamagedEvent(item, reduceHitCount: true));
        // Whoever hears of the hit may do more to the obstacle.
        if (!session.IsCurrent || !item.IsValid)
            return;
        // Level 1 is the lowest that can remain. Below it the item is destroyed without a goal
        // step or a shake from here.
        if (level < 1)
        {
            m_itemManager.DestroyItem(item);
            return;
        }

        // If there is no template for the lower level, the item stays as it is.
        if (!session.TryGetLevel(item, level, out ItemTemplate? template))
            return;
        // This has to come before Replace, which destroys the item whose chain is read here.
        if (data.DecreaseGoalOnLevelDown)
            session.WinConditionManager.TryCompleteGoal(item.Chain, showShine: false);
        Item remains = Replace(item, template, reason);
        // The strength is that of the new level's template, not of the one that was hit.
        if (template.TryGetComponent<BasicObstacle>(out BasicObstacle? obstacle) && obstacle.ShakeOnDamage > SmallestShake)
            ShakeItem(remains, obstacle.ShakeOnDamage).Forget();
    }

    /// <summary>Puts a lower level in the obstacle's place, under its id. A graphic that can show the level stays.</summary>
    private Item Replace(Item item, ItemTemplate template, int reason)
    {
        // Id and address are read while the item still exists, for the new one takes over both.
        int id = item.Id;
        ItemAddress address = item.Address;
        // The graphic has to leave its owner before the item is destroyed, so that it can pass to
        // the new item.
        m_graphicManager.TryReleaseOwnership(item, out GraphicHandle graphic);
        m_itemManager.DestroyItem(item, isInternal: true, reason);
        bool isKept = graphic.IsValid && TryShowLevel(graphic, template.Level);
        Item remains = m_itemManager.CreateItem(template, address, isInternal: true, overrideGuid: id, createGraphic: !isKept);
        // Either way the old graphic is dealt with: it gets the new item as owner, or it is
        // released because CreateItem has made another.
        if (isKept)
            m_graphicManager.SetOwnership(graphic, remains);
        else
            m_graphicManager.ReleaseGraphic(graphic);
        return remains;
    }

    /// <summary>
    /// Returns true if at least one animator was given the level. A target that is no PoolObject,
    /// or one without animators, gives false, and Replace then has a new graphic made.
    /// </summary>
    private bool TryShowLevel(GraphicHandle graphic, int level)
    {
        if (m_graphicManager.GetGraphic(graphic).Target is not PoolObject instance)
            return false;
        bool isShown = false;
        foreach (ILevelAnimator animator in instance.GetReferences<ILevelAnimator>())
        {
            animator.SetLevel(level);
            isShown = true;
        }

        return isShown;
    }
}
