/*
 * Turns the chosen boosters into items on the board. ResolveDependencies copies the choice and
 * spends the boosters, and Initialize then listens for the one event that calls Begin. Begin
 * starts TryPlaceBoosters at once or, on levels flagged SendStreakRewardsAfterFirstMove, after a
 * move and its cascade. An attempt waits for a stable board, draws random slots and spawns the
 * boosters one after another. EndAttempt then either sends PreLevelBoosterPlacementFinishedEvent
 * or waits for another move to try again.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.PowerUps;

/// <summary>
/// Takes the boosters that the player has chosen when the level is set up, and brings them onto the board once he can play.
/// They are spent even if no slot is ever found for them.
/// </summary>
public sealed class PreLevelBoosterManager :
    GameSystem<PreLevelBoosterManager>,
    IEventHandler<InitializeBoardPlayableEvent>,
    IEventHandler<TutorialsCompletedEvent>,
    IEventHandler<MoveUsedEvent>,
    IEventHandler<CascadeStableEvent>
{
    /// <summary>In the order of the popup.</summary>
    [Designer]
    private PreLevelBoosterDefinition[] m_plbPopupDefinitionOrders = [];

    /// <summary>In the order in which they arrive.</summary>
    [Designer]
    private PreLevelBoosterDefinition[] m_plbAnimationDefinitions = [];

    /// <summary>
    /// TryPlaceBoosters waits this less m_delayBetweenSpawn, by default 1.5 - 0.1 = 1.4 seconds,
    /// and a booster with an index above 0 adds the 0.1 itself. Keep it at least as large as
    /// m_delayBetweenSpawn, or the wait turns negative.
    /// </summary>
    [Designer(Min = 0)]
    private float m_boosterSpawnDelay = 1.5f;

    [Designer(Min = 0)]
    private float m_delayBetweenSpawn = 0.1f;

    /// <summary>
    /// Runs parallel to m_plbAnimationDefinitions, so both must be read with the same index.
    /// </summary>
    private bool[] m_enabledPLBs = [];
    /// <summary>
    /// Tells the cascade of the awaited move from one that was already running.
    /// </summary>
    private bool m_didUseFirstMove;
    /// <summary>
    /// Set by EndAttempt once there were slots; from then on TryPlaceBoosters returns at once.
    /// </summary>
    private bool m_hasPlacedPLBs;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        // The copy has to come before the loop, because ConsumeBooster sets EnabledForSession to
        // false and the placing happens much later.
        m_enabledPLBs = [.. m_plbAnimationDefinitions.Select(static definition => definition.EnabledForSession)];
        foreach (PreLevelBoosterDefinition definition in m_plbAnimationDefinitions)
        {
            // Both branches clear FreeForSession, so a free offer ends with this level even if the
            // player didn't take it.
            if (definition.EnabledForSession)
                definition.ConsumeBooster();
            else
                definition.ProcessUnused();
        }
    }

    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        m_didUseFirstMove = m_hasPlacedPLBs = false;
        if (session.TutorialManager.HasTutorials)
            session.EventManager.AddListener<TutorialsCompletedEvent>(this);
        else
            session.EventManager.AddListener<InitializeBoardPlayableEvent>(this);
    }

    /// <summary>1 if the free time of the popup's booster runs.</summary>
    public int GetFreeBoosterCount(int index) => m_plbPopupDefinitionOrders.ElementAtOrDefault(index) is { IsFree: true } ? 1 : 0;

    /// <summary>1 if the player pays for the popup's booster. Only systems that resolve before this one see his choice.</summary>
    public int GetBoosterUsedCount(int index) =>
        m_plbPopupDefinitionOrders.ElementAtOrDefault(index) is { EnabledForSession: true, IsFree: false } ? 1 : 0;

    /// <summary>
    /// Counts the copy, so the number still holds after the definitions' own flags are cleared.
    /// </summary>
    public int GetEnabledPLBCount() => m_enabledPLBs.Count(static isEnabled => isEnabled);

    public void OnEventReceived(ref InitializeBoardPlayableEvent evt)
    {
        Session.EventManager.RemoveListener<InitializeBoardPlayableEvent>(this);
        Begin();
    }

    public void OnEventReceived(ref TutorialsCompletedEvent evt)
    {
        Session.EventManager.RemoveListener<TutorialsCompletedEvent>(this);
        Begin();
    }

    public void OnEventReceived(ref MoveUsedEvent evt)
    {
        // The input stays blocked through the whole cascade, so that no second move comes before
        // the boosters. TryPlaceBoosters blocks with the same owner and lifts the block at its
        // end.
        m_didUseFirstMove = true;
        Session.EventManager.RemoveListener<MoveUsedEvent>(this);
        Session.InputManager.BlockInput(this);
    }

    public void OnEventReceived(ref CascadeStableEvent evt)
    {
        // A cascade that settles before the move must not start the placing.
        if (!m_didUseFirstMove)
            return;
        // Removed before the attempt, since EndAttempt may add it again through WaitForMove.
        Session.EventManager.RemoveListener<CascadeStableEvent>(this);
        TryPlaceBoosters(Session).Forget();
    }

    private void Begin()
    {
        if (Session.Level.ContainsAny(LevelFlags.SendStreakRewardsAfterFirstMove))
            WaitForMove();
        else
            TryPlaceBoosters(Session).Forget();
    }

    private void WaitForMove()
    {
        // After a failed attempt this is still true from the last move, and without the reset the
        // next settled cascade would count as a new one.
        m_didUseFirstMove = false;
        Session.EventManager.AddListener<MoveUsedEvent>(this);
        Session.EventManager.AddListener<CascadeStableEvent>(this);
    }

    /// <summary>
    /// Makes one attempt. Its callers forget the promise, so failures are caught and logged in
    /// here. A wait that returns false ends the attempt without EndAttempt.
    /// </summary>
    private async Promise TryPlaceBoosters(GameSession session)
    {
        if (m_hasPlacedPLBs)
            return;

        session.InputManager.BlockInput(this);
        try
        {
            if (!await session.WaitUntilAsync(session, static session => !session.StabilityManager.HasInstability))
                return;
            // The count is asked for before the delay but the slots are chosen after it, so they
            // fit the board as it is when the spawning starts.
            int requiredCount = CollectBoosterPlacementCount();
            if (!await session.WaitAsync(m_boosterSpawnDelay - m_delayBetweenSpawn))
                return;

            // Failures don't leave a promise, so whatever can fail is called from here.
            Queue<int> slots = ChooseSlots(GetEnabledPLBCount(), requiredCount);
            using DisposableInstability instability = slots.Count > 0 ? session.StabilityManager.AddInstability(this) : default;
            // The instability covers all spawns and the pauses between them, and EndAttempt still
            // runs under it. Without slots none is added.
            bool isPlaced = await PlacePreLevelBoosters(session, slots);
            if (session.IsCurrent)
                EndAttempt(isPlaced, requiredCount);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException("Error placing pre-level boosters", exception), this);
        }

        // Reached after a logged exception too, so a failed attempt doesn't keep the player from
        // moving.
        if (session.IsCurrent)
            session.InputManager.UnblockInput(this);
    }

    /// <summary>
    /// With 2 chosen boosters and no slot, the next move starts a new attempt and no event is sent
    /// yet. With none chosen and a requiredCount of 3, the event goes out at once with false and 3.
    /// </summary>
    private void EndAttempt(bool isPlaced, int requiredCount)
    {
        m_hasPlacedPLBs = isPlaced;
        if (!isPlaced && GetEnabledPLBCount() > 0 && requiredCount > 0)
            WaitForMove();
        else
            Session.EventManager.SendEvent(new PreLevelBoosterPlacementFinishedEvent(isPlaced, requiredCount));
    }

    /// <summary>Others want slots too.</summary>
    private int CollectBoosterPlacementCount()
    {
        // Handlers get the request by reference, so what they write to BoosterCount is what is
        // read back here.
        OnBoosterPlacementRequestedEvent request = new(GetEnabledPLBCount());
        Session.EventManager.SendEvent(ref request);
        return request.BoosterCount;
    }

    /// <returns>False if there is nothing to place, or too little room.</returns>
    private async Promise<bool> PlacePreLevelBoosters(GameSession session, Queue<int> slots)
    {
        if (slots.Count == 0)
            return false;

        // Each spawn is awaited before the next begins. With 3 chosen boosters and 2 slots, the
        // first two in the array's order get them, TryDequeue fails for the third, and the result
        // is still true.
        for (int i = 0; i < m_plbAnimationDefinitions.Length; i++)
        {
            if (m_enabledPLBs[i] && slots.TryDequeue(out int slot)
                && !await session.WaitAsync(SpawnPreLevelBooster(session, slot, i, m_plbAnimationDefinitions[i])))
            {
                break;
            }
        }

        return true;
    }

    /// <summary>
    /// Gives fewer slots than count, or none, when the candidates run out. The search is told the
    /// whole required number, not only the boosters' own share.
    /// </summary>
    private Queue<int> ChooseSlots(int count, int requiredSlotCount)
    {
        Queue<int> slots = new(count);
        if (count == 0)
            return slots;

        using UList<int> candidates = SlotUtility.FindAllAvailableIndices(requiredSlotCount);
        while (slots.Count < count && candidates.Count > 0)
        {
            // The last candidate fills the gap, so no entry is drawn twice: index 0 of [4, 9, 12]
            // yields slot 4 and leaves [12, 9]. The changed order doesn't matter to a random draw.
            int index = Session.Random.GetInt(0, candidates.Count);
            slots.Enqueue(candidates[index]);
            candidates.RemoveAtSwapBack(index);
        }

        return slots;
    }

    private async Promise SpawnPreLevelBooster(GameSession session, int slot, int order, PreLevelBoosterDefinition definition)
    {
        // The result is ignored, and a missing template goes on as null.
        // CreateItemPreLevelBoosterSpawnBehaviour throws on it, and the catch below logs that.
        session.ItemDatabase.TryGetItemTemplate(definition.GetTemplateId(), out ItemTemplate? template);
        using DisposableInstability instability = session.StabilityManager.AddInstability(this);
        using DisposableFlagAddition noTaps = session.BoardManager.AddFlags(slot, BoardFlags.DisableDefaultAction);
        // The order is an index, not a count of spawned boosters: if only index 2 is chosen, the
        // pause still applies.
        if (order > 0 && !await session.WaitAsync(m_delayBetweenSpawn))
            return;

        // Caught for each booster, so that one failing behaviour doesn't stop the loop in
        // PlacePreLevelBoosters.
        try
        {
            if (!await session.WaitAsync(definition.SpawnBehaviour.Spawn(session, template, slot, order, definition)))
                return;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException("Error spawning pre-level booster: " + definition.Name, exception), definition);
        }

        session.EventManager.SendEvent(new PreLevelBoosterPlacedEvent(definition.Index, definition.IsFree));
    }
}
