/*
 * Counts link and bomb damage against a thrower's level and starts a volley when the level reaches
 * 0. The first thrower to come alive reads the goal's count into m_requiredItemCount, which the
 * throwers share. TryPlaceWithDuration draws from that count, rests the thrower through
 * ApplySlotDelay and, once nothing is left, calls PlayThrowerDisabledAnimation. That passes the
 * throwers on to DisableThrower, which waits until m_activeThrowerCount is 0 before it closes
 * them. ResolveDependencies has to run before the first thrower comes alive, because it marks the
 * count as not yet read.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets hits charge throwers. Together they throw as many items as the level's goal asks for, and then they close.</summary>
public sealed partial class MushroomThrowerObstacleComponentManager :
    ComponentSystem<MushroomThrowerObstacle>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>,
    IEventHandler<WillDestroyItemEvent>,
    IEventHandler<ItemGraphicCreatedEvent>
{
    [BoardPool(capacity: 4)]
    public static readonly PoolTemplate Puppet = new("mushroom_thrower", PrefabPool.NeverReturn, static root =>
        EngineHost.Current.Assets.Get<PuppetRig>("puppets/mushroom_thrower").Build<SkeletalAnimatorHelper>(root.SceneObject));

    /// <summary>
    /// Tells a count not yet read from one used up, which is 0. ReceiveDamage treats both as spent.
    /// </summary>
    private const int Unset = -1;
    /// <summary>
    /// Durations up to this count as none, so a thrower set to 0 leaves its cell free at once.
    /// </summary>
    private const float ShortestLock = 0.0001f;
    private const float ClosingSeconds = 0.5f;

    /// <summary>
    /// These name the puppet's animator parameters: Level is an int, Closed a bool, and the others
    /// are triggers.
    /// </summary>
    private static readonly int s_level = AnimatorHash.Of("Level");
    private static readonly int s_animate = AnimatorHash.Of("Animate");
    private static readonly int s_throw = AnimatorHash.Of("Throw");
    private static readonly int s_close = AnimatorHash.Of("Close");
    private static readonly int s_closed = AnimatorHash.Of("Closed");

    /// <summary>The cells of throwers that have just thrown, once for each volley.</summary>
    private readonly List<int> m_disabledSlotIndices = new(8);

    /// <summary>What all throwers together may still throw.</summary>
    private int m_requiredItemCount;

    /// <summary>The chain whose items are spared as long as there are others.</summary>
    private int m_id = Unset;
    /// <summary>
    /// Turns false when closing begins, so that two volleys that both end at a count of 0 don't
    /// close the throwers twice.
    /// </summary>
    private bool m_canThrow;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_canThrow = true;
        m_requiredItemCount = Unset;
        // SpawnItem lowers this only while its session is current, so throws cut off by a
        // session's end would stay counted and DisableThrower would wait for them.
        m_activeThrowerCount = 0;
    }

    public void OnEventReceived(ref LinkDamageEvent evt) => ReceiveDamage(ref evt);

    public void OnEventReceived(ref BombDamageEvent evt) => ReceiveDamage(ref evt);

    /// <summary>
    /// Undoes the bool that DisableThrower sets, so a new picture starts open.
    /// </summary>
    public void OnEventReceived(ref ItemGraphicCreatedEvent evt) => FindAnimator(evt.Item)?.SetBool(s_closed, false);

    /// <summary>Keeps the cell out of matches for a moment.</summary>
    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        float seconds = evt.Item.Template.GetComponent<MushroomThrowerObstacle>().PreventActionOnCellAfterDestroyDuration;
        if (MathF.Abs(seconds) > ShortestLock)
            BoardManager.AddFlags(evt.Item.Address.Slot, BoardFlags.DisableLink, seconds).Forget();
    }

    /// <summary>Sets the hits that the thrower lacks for its next volley, and shows them.</summary>
    public static void UpdateVisualAccordingToChain(Item item, int level)
    {
        item.Data.Level = level;
        Animator? animator = FindAnimator(item);
        animator?.SetInt(s_level, level);
        animator?.SetTrigger(s_animate);
    }

    /// <summary>
    /// Only the data changes; the animator keeps its old Level until the next hit that doesn't set
    /// off a volley.
    /// </summary>
    public void ResetLives(Item item) => item.Data.Level = ItemManager.GetComponent<MushroomThrowerObstacleData>(item).Value.ResetStateIndex;

    /// <exception cref="InvalidOperationException">The level has no goal of what is thrown.</exception>
    protected override void OnComponentAlive(ref ComponentAliveEvent<MushroomThrowerObstacle> evt)
    {
        EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item);
        EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
        EventManager.AddItemListener<WillDestroyItemEvent>(this, evt.Item);
        EventManager.AddItemListener<ItemGraphicCreatedEvent>(this, evt.Item);
        SetSortingLayer(evt.Item).Forget();
        // Later throwers stop here, so the chain to spare and the goal come from the first one
        // alone.
        if (m_requiredItemCount != Unset)
            return;
        m_id = evt.Component.ChainId;
        ChainId thrown = GetItemTemplate(evt.Component.TemplateId).ChainId;
        m_requiredItemCount = Session.Level.Goals!.First(goal => goal.ChainId == thrown).Count;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Flights and rests cut off by the session's end leave their cells in these lists, where
        // they would go on counting as taken or resting.
        m_usedSlots.Clear();
        m_disabledSlotIndices.Clear();
    }

    /// <summary>
    /// Null while the item has no puppet, in which case hits still count but nothing is shown.
    /// </summary>
    private static Animator? FindAnimator(Item item) => ObstacleGraphics.TryGet(item, out PoolObject? thrower) ? thrower.SelfAnimator : null;

    /// <summary>Lower ones stand in front.</summary>
    private async Promise SetSortingLayer(Item item)
    {
        GameSession session = Session;
        // Cells are numbered row by row from the bottom, so with a width of 9 cell 20 lies in row
        // 2 and gets the base offset minus 2.
        if (await session.NextFrameAsync() && item.IsValid && session.GraphicManager.TryGetOwnedHandle(item, out GraphicHandle graphic))
            session.GraphicManager.SetSorting(graphic, BoardOrder.Stump with { OrderOffset = BoardOrder.Stump.OrderOffset - (item.Address.Slot / Width) });
    }

    /// <summary>
    /// With a ResetStateIndex of 3 and hits of 1, the level goes 3, 2, 1 and the third hit throws.
    /// With a goal of 7, the volleys throw 3, 3 and 1 items, and then the throwers are spent.
    /// </summary>
    private void ReceiveDamage<T>(ref T evt)
        where T : struct, IEvent, IDamageEvent
    {
        Item item = evt.TargetItem;
        if (!item.IsValid)
            return;
        MushroomThrowerObstacleData data = ItemManager.GetComponent<MushroomThrowerObstacleData>(item).Value;
        bool isResting = m_disabledSlotIndices.Contains(item.Address.Slot);
        bool isSpent = m_requiredItemCount <= 0;
        // A spent thrower that still rests gets these flags only from a hit after its rest; until
        // then it swallows hits below.
        if (isSpent && !isResting)
            item.AddFlags(BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableReceiveLinkDamage);
        // Both kinds of event come through here, so ConsumeLinkDamage swallows bomb hits too.
        if (isResting || isSpent || data.ConsumeLinkDamage)
            evt.IsConsumed = true;
        evt.SetReceived();
        int level = item.Level - evt.Damage;
        // SetReceived comes before this exit, so a hit that changes nothing is marked as received
        // all the same.
        if (isResting || isSpent || !Session.ReportHit(item))
            return;
        if (level > 0)
        {
            UpdateVisualAccordingToChain(item, level);
            return;
        }

        Animator? animator = FindAnimator(item);
        // A trigger left over from the hit before could otherwise still play after the throw.
        animator?.ResetTrigger(s_animate);
        animator?.SetTrigger(s_throw);
        // The volley waits before it takes from m_requiredItemCount, and one that finds no cells
        // leaves the count whole.
        TryPlaceWithDuration(item, GetItemTemplate(data.TemplateId)).Forget();
        ResetLives(item);
    }

    private async Promise ApplySlotDelay(int index, float delay)
    {
        GameSession session = Session;
        m_disabledSlotIndices.Add(index);
        // Removes one entry only, so after overlapping volleys the thrower rests until the last
        // delay has run out.
        if (await session.WaitAsync(delay))
            m_disabledSlotIndices.Remove(index);
    }

    private async Promise PlayThrowerDisabledAnimation()
    {
        if (!m_canThrow)
            return;
        m_canThrow = false;
        GameSession session = Session;
        if (!await session.NextFrameAsync())
            return;
        for (int slot = 0; session.IsCurrent && slot < SlotCount; slot++)
        {
            if (!BoardManager.TryGetItem(slot, Layer.Foreground, out Item item) || !ItemManager.HasComponent<MushroomThrowerObstacleData>(item))
                continue;
            // The old propeller data goes while throws may still be in the air; DisableThrower
            // sets new data with a Value of 0 once they have landed.
            if (ItemManager.HasComponent<MultiLevelPropellerData>(item))
            {
                ItemManager.RemoveComponent<MultiLevelPropellerData>(item);
                EventManager.SendEvent(new DisablePriorityRequest(item));
            }

            item.AddFlags(BoardFlags.DisableBombDamageDestroy);
            DisableThrower(item).Forget();
        }
    }

    /// <summary>It closes when the last throw has landed.</summary>
    private async Promise DisableThrower(Item item)
    {
        GameSession session = Session;
        // Throws that still wait for their turn count as well, since SpawnItem raises the count
        // before its first wait.
        if (!await session.WaitUntilAsync(this, static manager => manager.m_activeThrowerCount == 0) || !item.IsValid)
            return;
        ItemManager.SetComponent(item, new MultiLevelPropellerData(
            Value: 0f, BlockOnKill: false, CanBeKilled: true, IgnoreOnLastMove: false, IgnoreLevel: false, IgnoreSlot: false, DontCalculate: false,
            GiveExtraPriorityAtLastLevel: false, ExtraPriorityForLastLevel: 0.1f));
        if (FindAnimator(item) is not { } animator)
        {
            EngineLog.Error("Something went wrong");
            return;
        }

        animator.SetTrigger(s_close);
        if (!await session.NextFrameAsync() || !item.IsValid)
            return;
        // The bool follows a frame after the trigger, so the animator can begin to close first.
        animator.SetBool(s_closed, true);
        if (await session.WaitAsync(ClosingSeconds) && item.IsValid)
            session.GraphicManager.ResetSorting(item);
    }
}
