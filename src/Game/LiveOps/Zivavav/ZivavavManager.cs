/*
 * Turns destroyed and matched target items into progress of the active event during one level.
 * BindDependencies picks the event and opens the level's count, and SubscribeToEvents listens only
 * if the event applies. A match is counted at once, while other destroyed items count singly or
 * are gathered by reason until their timer runs out. Once the level is won with moves left,
 * destroyed items go into a plain tally instead. LevelSuccessEvent flushes the gathered groups and
 * the tally before it keeps the count, and disposal gives back what wasn't kept.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.LiveOps;

/// <summary>Counts the items of the collecting event that the player destroys. A level that isn't won gives them back.</summary>
public sealed partial class ZivavavManager :
    GameSystem<ZivavavManager>,
    IEventHandler<WillDestroyItemEvent>,
    IEventHandler<ManualMatchCompletedEvent>,
    IEventHandler<AutoMatchCompletedEvent>,
    IEventHandler<LevelSuccessWithMovesLeftEvent>,
    IEventHandler<MoveLeftAnimationCancelledEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<BoardUpdateEvent>
{
    /// <summary>Counted with their match already.</summary>
    private readonly List<Item> m_lastMatchedItems = new(32);

    /// <summary>One for each blast that is still going on.</summary>
    private readonly List<CollectData> m_inProgressCollects = new(32);

    /// <summary>Seconds for which the items of one blast are gathered into one number.</summary>
    [Designer(Min = 0)]
    private float m_countWaitTime = 0.1f;

    /// <summary>Reasons of destruction whose items count one by one.</summary>
    [Designer]
    private int[] m_singleCollectIds = [1, 999, 998, 997];

    /// <summary>
    /// Null when there is no controller or no running event; IsTarget then matches nothing.
    /// </summary>
    private ZivavavEvent? m_activeEvent;
    /// <summary>
    /// Set once by IncrementProgress and cleared by the next BindDependencies. While it is set,
    /// matches and destroyed items are ignored.
    /// </summary>
    private bool m_reachedMaxProgress;
    /// <summary>
    /// From the win with moves left until the next BindDependencies, destroyed items are tallied
    /// and not shown.
    /// </summary>
    private bool m_isCelebrating;

    /// <summary>What the moves that were left have destroyed; it is added in one go, without a show.</summary>
    private int m_remainingMovesItems;

    /// <summary>Whether this session counts.</summary>
    public bool IsApplicable { get; set; }

    /// <inheritdoc cref="ZivavavSave.Progress"/>
    [PublicAPI]
    public int Progress => ZivavavSave.Progress.Value;

    /// <inheritdoc cref="ZivavavSave.ProgressInGame"/>
    public int ProgressInGame => ZivavavSave.ProgressInGame.Value;

    /// <inheritdoc cref="LevelCount.AtStake"/>
    public int ProgressAtStake => ZivavavSave.InLevel.AtStake;

    /// <summary>The items that were counted in this level.</summary>
    public int ProgressInGameNoMultiplier { get; private set; }

    /// <summary>Of the item that is collected.</summary>
    public Sprite? TargetIcon { get; private set; }

    /// <summary>Whether the player would lose something with the level.</summary>
    public bool CheckProgressChange() => m_activeEvent is not null && ProgressAtStake > 0;

    /// <summary>What earlier wins have brought stays, even if it hasn't been shown yet.</summary>
    public void RevertProgress() => ZivavavSave.InLevel.GiveBack();

    /// <summary>
    /// Without an event the left side is null, which equals no template id, so the answer is false.
    /// </summary>
    public bool IsTarget(int templateId) => m_activeEvent?.TargetTemplate.Value == templateId;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        DI.TryResolve(out MainZivavavController? controller);
        m_activeEvent = controller?.ActiveEvent;
        TargetIcon = controller?.Target?.Icon;
        // Decided once for the level: the handlers don't check the expiry again, so an event that
        // runs out during play still counts.
        IsApplicable = !m_activeEvent.IsExpired();
        m_reachedMaxProgress = m_isCelebrating = false;
        ProgressInGameNoMultiplier = m_remainingMovesItems = 0;
        if (IsApplicable)
            ZivavavSave.InLevel.Begin();
    }

    /// <summary>
    /// Needs BindDependencies to have run, since that sets IsApplicable.
    /// </summary>
    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        if (!IsApplicable)
            return;
        eventManager.AddListener<WillDestroyItemEvent>(this);
        eventManager.AddListener<LevelSuccessWithMovesLeftEvent>(this);
        eventManager.AddListener<MoveLeftAnimationCancelledEvent>(this);
        eventManager.AddListener<BoardUpdateEvent>(this);

        // Before the win changes the streak and the result screen reads the count.
        eventManager.AddListener<LevelSuccessEvent>(this, Priority.Critical);

        // Before the items of the match are gone.
        eventManager.AddListener<ManualMatchCompletedEvent>(this, Priority.Critical);
        eventManager.AddListener<AutoMatchCompletedEvent>(this, Priority.Critical);
    }

    public void OnEventReceived(ref ManualMatchCompletedEvent evt) => CountMatch(evt.Shape, evt.OriginCell, evt.Cells);

    public void OnEventReceived(ref AutoMatchCompletedEvent evt) => CountMatch(evt.Shape, evt.OriginCell, evt.Cells);

    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        Item item = evt.Item;
        // Items that are gone are dropped first, so the list doesn't grow through the level and
        // the search below stays short.
        m_lastMatchedItems.RemoveAll(static matched => !matched.IsValid);
        if (m_reachedMaxProgress || !item.IsValid || !IsTarget(item.TemplateId) || m_lastMatchedItems.Contains(item))
            return;
        // The celebration is checked before the reason, so even items with a single-collect reason
        // go into the tally. A source slot of -1 means that the blast has no slot of its own, and
        // the number then rises from the item.
        if (m_isCelebrating)
            m_remainingMovesItems++;
        else if (m_singleCollectIds.Contains(evt.Reason))
            Collect(item.Address.Slot, 1);
        else
            Gather(evt.Reason, evt.SourceSlot == -1 ? item.Address.Slot : evt.SourceSlot);
    }

    /// <summary>
    /// The timers run down only with board updates, by the time of one frame.
    /// </summary>
    public void OnEventReceived(ref BoardUpdateEvent evt) => CollectGathered(EngineHost.Current.Clock.DeltaTime);

    public void OnEventReceived(ref LevelSuccessWithMovesLeftEvent evt) => m_isCelebrating = true;

    /// <summary>
    /// The tally is used up here, so a LevelSuccessEvent that follows adds only what has been
    /// destroyed since.
    /// </summary>
    public void OnEventReceived(ref MoveLeftAnimationCancelledEvent evt) => CountRemainingMovesItems();

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        // Any timer minus infinity is below zero, so groups still waiting are collected now. Both
        // counts must be in before Keep, or the win would leave them out.
        CollectGathered(float.PositiveInfinity);
        CountRemainingMovesItems();
        ZivavavSave.InLevel.Keep();
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_lastMatchedItems.Clear();
        m_inProgressCollects.Clear();
        // This isn't tied to a lost level: a won count stays because Keep has run before.
        RevertProgress();
    }

    /// <summary>
    /// Remembers the matched items, so that their own WillDestroyItemEvent doesn't count them
    /// again, then counts the match as a whole. The item at the origin decides whether it is a
    /// target, and the shape gives the number: an origin of the target kind with an EnabledCount of
    /// 5 adds 5 and shows one "+5".
    /// </summary>
    private void CountMatch(MatchShape shape, int originCell, UList<int> cells)
    {
        if (m_reachedMaxProgress)
            return;
        foreach (int cell in cells)
        {
            if (Session.BoardManager.TryGetItem(cell, Layer.Default, out Item matched))
                m_lastMatchedItems.Add(matched);
        }

        if (!Session.BoardManager.TryGetItem(originCell, Layer.Default, out Item origin) || !origin.IsValid)
            Log.Error("Item is not valid!", this);
        else if (IsTarget(origin.TemplateId))
            Collect(originCell, shape.EnabledCount);
    }

    /// <summary>
    /// Groups by reason and restarts the timer with each item, but keeps the slot of the first.
    /// With a wait of 0.1, items at 0, 0.05 and 0.1 seconds become one "+3" at about 0.2 seconds.
    /// </summary>
    private void Gather(int reason, int slot)
    {
        int index = m_inProgressCollects.FindIndex(blast => blast.Reason == reason);
        if (index < 0)
            m_inProgressCollects.Add(new CollectData(reason, m_countWaitTime, slot, 1));
        else
            m_inProgressCollects[index] = m_inProgressCollects[index] with { Timer = m_countWaitTime, Count = m_inProgressCollects[index].Count + 1 };
    }

    private void CollectGathered(float secondsPassed)
    {
        for (int i = 0; i < m_inProgressCollects.Count; i++)
        {
            // The struct is a copy, so the shortened timer has to be written back to the list. A
            // timer of 0.1 with updates of 0.04 goes to 0.06, 0.02 and -0.02, and is collected at
            // the third.
            CollectData blast = m_inProgressCollects[i] = m_inProgressCollects[i] with { Timer = m_inProgressCollects[i].Timer - secondsPassed };
            if (blast.Timer > 0f)
                continue;
            // Stepping back makes the loop visit the group that has moved into this index.
            m_inProgressCollects.RemoveAt(i--);
            Collect(blast.SourceSlot, blast.Count);
        }
    }

    private void Collect(int slot, int count)
    {
        AnimateCollectVisual(slot, count).Forget();
        for (int i = 0; i < count; i++)
            IncrementProgress();
    }

    private void CountRemainingMovesItems()
    {
        // Counts down as it goes, so a second call can't add the same items twice. It stops at the
        // maximum and leaves the rest uncounted.
        for (; m_remainingMovesItems > 0 && !m_reachedMaxProgress; m_remainingMovesItems--)
            IncrementProgress();
    }

    /// <summary>
    /// Adds one item: the saved count grows by LevelWatch.PointWorth, the plain count by one. The
    /// flag is tested along with the maximum, so the message is logged once in a level.
    /// </summary>
    private void IncrementProgress()
    {
        int most = m_activeEvent.GetMaxProgress();
        ZivavavSave.InLevel.Add(LevelWatch.PointWorth, most);
        ProgressInGameNoMultiplier++;
        if (ProgressInGame < most || m_reachedMaxProgress)
            return;
        Log.Message("Reached at max madness level!");
        m_reachedMaxProgress = true;
    }

    /// <param name="Timer">Seconds until it is counted.</param>
    private readonly record struct CollectData(int Reason, float Timer, int SourceSlot, int Count);
}
