using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.Flow;

/// <summary>
/// After a win each move that is left flies to the board and becomes a special piece there. Then all of them go off, and the
/// level ends when the board has come to rest. A tap skips the rest.
/// </summary>
public sealed class RemainingMoveReward :
    GameSystem<RemainingMoveReward>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<LevelSuccessWithMovesLeftEvent>,
    IEventHandler<RemainingMovesCascadeEnded>,
    IEventHandler<BoardUpdateEvent>
{
    private const float SecondsBetweenBoosters = 0.015f;

    /// <summary>The player sees the board at rest for a moment.</summary>
    private const long EndDelayMs = 300;

    /// <summary>How long a move flies, in seconds.</summary>
    [Designer(Min = 0)]
    private float m_pathDuration = 0.75f;

    [Designer(Min = 0)]
    private float m_delayBetweenFairy = 0.35f;

    /// <summary>Seconds from the last landing until the special pieces go off.</summary>
    [Designer(Min = 0)]
    private float m_triggerRemainingMoveRewardItemsDelay = 0.4f;

    /// <summary>How far below the number of moves they set out, in cells.</summary>
    [Designer]
    private float m_startOffset = 1f;

    [Designer]
    private AudioClip? m_moveLeftSound;

    [Designer]
    private AudioClip? m_fairySound;

    [Designer]
    private AudioClip? m_levelUpSound;

    /// <summary>Bursts where a move lands.</summary>
    [Designer]
    private ParticleSystemReference? m_levelUpParticlePointer;

    /// <summary>For each special piece that goes off.</summary>
    [Designer]
    private Feedback? m_remainingMoveFeedback;

    /// <summary>What a move becomes; one of them by chance.</summary>
    [Designer]
    private ItemTemplate[] m_rewardItems = [];

    private int m_movesAtStart;
    private int m_boostersAtStart;

    /// <summary>How many moves find room on the board.</summary>
    private int m_fairyCount;
    private int m_landedCount;
    private bool m_hasCascadeEnded;
    private bool m_isSkipped;

    public RemainingMovesRewardGoldCounter GoldCounter { get; private set; } = null!;

    /// <summary>What the level earns. Who skips the celebration gets as much as who watches it.</summary>
    public int LastGoldReward => m_isSkipped
        ? RemainingMovesRewardGoldCounter.DefaultReward + m_movesAtStart + m_boostersAtStart
        : GoldCounter.CounterValue;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        GoldCounter = sceneContainer.Resolve<RemainingMovesRewardGoldCounter>();
        m_movesAtStart = m_boostersAtStart = m_fairyCount = m_landedCount = 0;
        m_hasCascadeEnded = m_isSkipped = false;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.Low);
        eventManager.AddListener<LevelSuccessWithMovesLeftEvent>(this, Priority.Low);
        eventManager.AddListener<RemainingMovesCascadeEnded>(this);
    }

    /// <summary>For how many moves the board has room now.</summary>
    public int CalculateScoreMultiplier(int movesLeft) => Math.Min(movesLeft, GetAvailableSlots().Count);

    /// <summary>Moves land and pieces go off whenever their animations say so.</summary>
    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        Session.BoardManager.DisableLockstepRestriction();
        Session.ItemManager.DisableLockstepRestriction();
    }

    /// <summary>Whoever closes the game skips the celebration, whether it runs or is still to come.</summary>
    public void SkipBeforeQuit()
    {
        if (m_movesAtStart == 0 && !Session.Level.ContainsAny(LevelFlags.DisableLeftMovesAnimation))
            CountRewards(Session.MoveCounter.MovesLeft);
        m_isSkipped = m_movesAtStart > 0;
    }

    public void OnEventReceived(ref LevelSuccessWithMovesLeftEvent evt)
    {
        Session.EventManager.RemoveListener<LevelSuccessWithMovesLeftEvent>(this);
        List<int> slots = GetAvailableSlots();
        CountRewards(evt.MovesLeft);
        m_fairyCount = Math.Min(evt.MovesLeft, slots.Count);
        GoldCounter.OnLevelSuccess(evt.MovesLeft - slots.Count);
        if (m_fairyCount < 1)
        {
            EndLevelSoon();
            return;
        }

        CollectionsMarshal.AsSpan(slots).Shuffle();
        Session.EventManager.AddListener<BoardUpdateEvent>(this, Priority.Low);
        PlayAsync(slots).Forget();
    }

    public void OnEventReceived(ref RemainingMovesCascadeEnded evt) => m_hasCascadeEnded = true;

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        if (EngineHost.Current.Input.PointerWentDown)
            Skip();
    }

    private void CountRewards(int movesLeft) => (m_movesAtStart, m_boostersAtStart) = (movesLeft, Session.BoardManager.GetBoosterCount());

    private List<int> GetAvailableSlots()
    {
        BoardManager board = Session.BoardManager;
        List<int> slots = new(SlotCount);
        for (int slot = 0; slot < SlotCount; slot++)
        {
            if (board.TryGetItem(slot, Layer.Default, out Item item)
                && item.Flags.ContainsAny(BoardFlags.LinkItem)
                && !item.Flags.ContainsAny(BoardFlags.SpecialItem)
                && !board.AnyFlags(slot, BoardFlags.Obstacle))
            {
                slots.Add(slot);
            }
        }

        return slots;
    }

    /// <returns>Whether the celebration goes on after the wait: neither has the session ended nor has the player skipped the rest.</returns>
    private async Promise<bool> GoesOnAfter(SessionWait wait) => await wait && !m_isSkipped;

    private async Promise PlayAsync(List<int> slots)
    {
        GameSession session = Session;
        using (session.StabilityManager.AddInstability(this, preventTimeout: true))
        {
            for (int i = 0; i < m_fairyCount; i++)
                SendMoveAsync(slots[i], i * m_delayBetweenFairy).Forget();

            while (m_landedCount < m_fairyCount)
            {
                if (!await GoesOnAfter(session.NextFrameAsync()))
                    return;
            }

            if (!await GoesOnAfter(session.WaitAsync(m_triggerRemainingMoveRewardItemsDelay)))
                return;
            if (!await GoesOnAfter(session.WaitAsync(FireBoostersAsync(session))))
                return;
        }

        while (!m_hasCascadeEnded || !session.StabilityManager.CascadeStable)
        {
            if (!await GoesOnAfter(session.NextFrameAsync()))
                return;
        }

        if (await GoesOnAfter(session.WaitForStepAsync(EndDelayMs)))
            EndLevel();
    }

    private async Promise SendMoveAsync(int slot, float delay)
    {
        GameSession session = Session;
        if (!await GoesOnAfter(session.WaitAsync(delay)))
            return;

        if (session.MoveCounter.MovesLeft > 0)
            session.MoveCounter.MovesLeft--;
        session.AudioManager.QueueAudio(m_moveLeftSound);
        session.AudioManager.QueueAudio(m_fairySound);
        MoveFairy fairy = (MoveFairy)PrefabPool.Rent(MoveFairy.Template).CustomReference!;
        Vector3 start = session.MoveCounter.ViewPosition with { Z = 0f } - new Vector3(0f, m_startOffset, 0f);
        if (!await GoesOnAfter(session.WaitAsync(fairy.Fly(start, session.BoardViewManager.GetSlotWorldPosition(slot), m_pathDuration))))
            return;
        fairy.Vanish();
        session.AudioManager.QueueAudio(m_levelUpSound);
        if (m_levelUpParticlePointer is { } burst)
            session.GetSystem<ParticleSystemManager>()!.TryPlaySystemAt(burst.Id, fairy.Transform.Position);
        PlaceReward(slot);
        m_landedCount++;
    }

    /// <summary>The goals take no notice of it.</summary>
    private void PlaceReward(int slot)
    {
        if (Session.BoardManager.TryGetItem(slot, Layer.Default, out Item item))
            Session.ItemManager.DestroyItem(item);
        ItemTemplate template = m_rewardItems[RandomCache.Next(0, m_rewardItems.Length)];
        Item reward = Session.ItemManager.CreateItemWithoutNotify(template, new ItemAddress(slot, Layer.Default));
        Session.GraphicManager.CreateItemGraphic(reward, isInternal: false);
    }

    /// <summary>The top row first. Some reach others before it is their turn.</summary>
    private async Promise FireBoostersAsync(GameSession session)
    {
        List<Item> boosters = [];
        for (int slot = 0; slot < SlotCount; slot++)
        {
            if (!session.BoardManager.TryGetItem(slot, Layer.Default, out Item item) || !item.Flags.ContainsAny(BoardFlags.Booster))
                continue;
            boosters.Add(item);
            GoldCounter.AddInGameBooster(item.Id);
        }

        boosters.Sort(default(InverseItemComparer));

        // Each on a timer of its own, so that slow frames don't spread them out.
        for (int i = 0; i < boosters.Count; i++)
            FireAsync(session, boosters[i], i * SecondsBetweenBoosters).Forget();

        session.EventManager.SendEvent(new LevelEndRewardsTriggered());
        await Promise.Wait(boosters.Count * SecondsBetweenBoosters);
    }

    private async Promise FireAsync(GameSession session, Item booster, float delay)
    {
        if (!await GoesOnAfter(session.WaitAsync(delay)) || !booster.IsValid)
            return;

        InteractItemCommand command = new(booster, isInternal: true, intValue: null, delayed: false, fromIndex: -1, useMove: false);
        session.EventManager.SendToItemBroadcast(ref command, booster, sendToSlot: true);
        m_remainingMoveFeedback?.Play();
    }

    /// <summary>What stands on the board stays there.</summary>
    private void Skip()
    {
        m_isSkipped = true;
        Session.EventManager.RemoveListener<BoardUpdateEvent>(this);
        PrefabPool.GetPool(MoveFairy.Template).RecallAllInstances();
        Session.EventManager.SendEvent(new MoveLeftAnimationCancelledEvent(m_fairyCount));
        Session.EventManager.SendEvent(new LevelSuccessPopupShown());
        EndLevelSoon();
    }

    private void EndLevelSoon() => Session.FixedLoop.RunDelayed(0, this, static reward => reward.EndLevel());

    private void EndLevel()
    {
        // A tap on the result skips nothing any more.
        Session.EventManager.RemoveListener<BoardUpdateEvent>(this);
        Session.NotifySuccess();
    }
}
