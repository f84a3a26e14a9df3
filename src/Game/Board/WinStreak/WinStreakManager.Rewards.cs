/*
 * Runs the chest that throws the streak's rewards onto the board, once a session.
 * CheckAndStartRewardSequence starts PlaceRewards, which waits for room on a board at rest,
 * reserves a cell for each reward, brings the chest and throws a flight for each reward that its
 * animation announces. While this runs, input is blocked and the reserved cells are flagged;
 * landing pieces free their cells one by one through FreeSlot. EndRewardSequence undoes whatever
 * is left, while AbandonRewardSequence only drops what would outlive the session.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui;

namespace Tallbrook.Board.WinStreak;

public sealed partial class WinStreakManager : IEventHandler<InitializeBoardPlayableEvent>, IEventHandler<PreLevelBoosterPlacementFinishedEvent>
{
    /// <summary>
    /// Limits each single wait, for the opening and then for every next announcement, not the
    /// sequence as a whole.
    /// </summary>
    private const float ChestTimeoutSeconds = 4f;

    /// <summary>
    /// Cells that still carry this sequence's flag. Shrinks as pieces land.
    /// </summary>
    private readonly List<int> m_reservedSlots = [];

    [Designer(Min = 0)]
    private float m_chestBringDelay;

    /// <summary>Seconds that the board stays blocked after the flights.</summary>
    [Designer(Min = 0)]
    private float m_chestRemainingDuration;

    [Designer]
    private WinStreakIconCollection m_iconCollection = null!;

    [Designer]
    private PoolTemplate m_chestPoolObject = null!;

    private PoolObject? m_chest;
    private bool m_hasSequenceStarted;
    private bool m_blocksScreen;

    /// <summary>Whether the chest has done its work in this session, or had none to do.</summary>
    public bool RewardSequenceCompleted { get; private set; }

    /// <summary>
    /// Keeps the player from making a move before the chest has come, if one is to be expected.
    /// </summary>
    public void OnEventReceived(ref InitializeBoardPlayableEvent evt)
    {
        // Only the sequence ends this block, so it must not come after the sequence.
        if (!m_hasSequenceStarted && m_maxReachedLevel.Value > m_thresholdLevel.Value && !Session.TutorialManager.HasActiveTutorial
            && IsStreakEnabled && HasStreak && !Session.Level.ContainsAny(LevelFlags.SendStreakRewardsAfterFirstMove | LevelFlags.Tutorial))
        {
            BlockScreen(true);
        }
    }

    public void OnEventReceived(ref PreLevelBoosterPlacementFinishedEvent evt) => CheckAndStartRewardSequence();

    /// <summary>Lets the chest throw the streak's rewards, once a session.</summary>
    public void CheckAndStartRewardSequence()
    {
        if (m_hasSequenceStarted)
            return;

        m_hasSequenceStarted = true;
        // A negative stage means that there is nothing to throw. The sequence still has to end
        // properly, to lift an earlier block and set RewardSequenceCompleted.
        if (GetCurrentStreak() >= 0)
            PlaceRewards().Forget();
        else
            EndRewardSequence();
    }

    /// <summary>Lets the player at the cell again.</summary>
    internal void FreeSlot(int slot)
    {
        // Only a cell that is still reserved loses its flag, so a second call for the same cell
        // changes nothing.
        if (m_reservedSlots.Remove(slot))
            Session.BoardManager.RemoveFlags(slot, BoardFlags.DisableDefaultAction);
    }

    private async Promise PlaceRewards()
    {
        // Held on to because Session may be another one after an await.
        GameSession session = Session;
        int stage = GetCurrentStreak();
        WinStreakRewardStep step = m_winStreakRewardCollection.GetStep(stage);
        try
        {
            // The instability below is added only after this wait, which is for a board without
            // any; the other way round it would wait for itself.
            if (await WaitForRoom(session, step.RewardCount) is not { } candidates)
                return;

            using DisposableInstability instability = session.StabilityManager.AddInstability(this);
            int[] slots = ReserveSlots(candidates, step.RewardCount);
            if (await session.WaitAsync(m_chestBringDelay))
                await PlayChest(session, stage, step, slots);
        }
        finally
        {
            // The end of a session has tidied up already, and this system may serve the next one by now.
            if (session.IsCurrent)
                EndRewardSequence();
        }
    }

    /// <summary>Ends with the player kept off a board at rest. While there is no room he plays on.</summary>
    /// <returns>The cells that can take a reward; null if the session has ended.</returns>
    private async Promise<List<int>?> WaitForRoom(GameSession session, int rewardCount)
    {
        for (bool goesOn = session.IsCurrent; goesOn; goesOn = await session.NextFrameAsync())
        {
            if (session.IsActive && FindSlots(rewardCount).Count >= rewardCount)
            {
                // Input is blocked before the board has come to rest, so that no new move can put
                // off that moment. On success both blocks stay in place until EndRewardSequence.
                BlockScreen(true);
                session.InputManager.BlockInput(this);
                if (!await session.WaitUntilAsync(session, static session => !session.StabilityManager.HasInstability))
                    break;

                // What stood in the cells may have changed meanwhile.
                if (FindSlots(rewardCount) is { } slots && slots.Count >= rewardCount)
                    return slots;

                // The room was lost while the board settled, so the player gets the input back and
                // the search goes on in the next frame.
                session.InputManager.UnblockInput(this);
            }

            BlockScreen(false);
        }

        return null;
    }

    private static List<int> FindSlots(int rewardCount)
    {
        using UList<int> slots = SlotUtility.FindAllAvailableIndices(rewardCount);
        // Copied out, because the list is disposed when the method ends.
        return [.. slots.AsSpan()];
    }

    private int[] ReserveSlots(List<int> candidates, int rewardCount)
    {
        for (int i = 0; i < rewardCount; i++)
        {
            int drawn = Session.Random.GetInt(0, candidates.Count);
            m_reservedSlots.Add(candidates[drawn]);
            Session.BoardManager.AddFlags(candidates[drawn], BoardFlags.DisableDefaultAction);
            // The last candidate fills the gap, so no cell is drawn twice: drawing index 1 from 4,
            // 9, 17, 23 takes 9 and leaves 4, 23, 17.
            candidates[drawn] = candidates[^1];
            candidates.RemoveAt(candidates.Count - 1);
        }

        // A copy, since flights look up their cell by number while FreeSlot removes entries from
        // the list.
        return [.. m_reservedSlots];
    }

    private async Promise PlayChest(GameSession session, int stage, WinStreakRewardStep step, int[] slots)
    {
        m_chest = PrefabPool.Rent(m_chestPoolObject);
        WinStreakChestHelper helper = (WinStreakChestHelper)m_chest.CustomReference!;
        m_chest.Transform.Position = session.CameraManager.ViewCenter with { Z = m_chest.Transform.Position.Z };
        helper.GetVisualLevel(stage).SetVisuals(step, m_iconCollection);
        helper.PlayFlyAnimation(stage);
        EventManager.Global.SendEvent(new WinStreakChestFlyEvent());

        if (!await session.NextFrameAsync() || !await session.WaitUntilAsync(helper, static helper => helper.IsOpened, ChestTimeoutSeconds))
            return;

        // The wait above also ends when its time is up, so the state is checked again. Returning
        // leads to EndRewardSequence, which frees the cells and the input.
        if (!helper.IsOpened)
        {
            Log.Exception(new TimeoutException($"Win streak {stage} chest sequence timed out"));
            return;
        }

        List<Promise> flights = [];
        // This wait starts after the last throw and runs beside the flights, so the sequence goes
        // on for at least that long even if all of them land sooner.
        if (await session.WaitAsync(MoveRewardsToSlots(step, helper, stage, slots, flights)))
            flights.Add(Promise.Wait(ChestRewardDuration + m_chestRemainingDuration).Preserve());
        await Promise.WhenAll(flights);
    }

    /// <summary>Throws each reward when the chest's animation announces it.</summary>
    private async Promise MoveRewardsToSlots(WinStreakRewardStep step, WinStreakChestHelper helper, int stage, int[] slots, List<Promise> flights)
    {
        GameSession session = Session;
        WinStreakVisualLevel chest = helper.GetVisualLevel(stage);
        IReadOnlyList<Transform> bones = chest.GetTransforms();
        int last = -1;
        while (helper.IsOpened && last + 1 < step.Rewards.Count)
        {
            if (!await session.WaitUntilAsync((helper, last), static chest => chest.helper.CurrentRewardIndex > chest.last, ChestTimeoutSeconds))
                return;

            if (helper.CurrentRewardIndex <= last)
            {
                Log.Exception(new TimeoutException($"Win streak {stage} reward sequence timed out"));
                return;
            }

            // The animation may have moved on by several entries since the last look: with last at
            // 0 and an index of 2, entries 1 and 2 are thrown together. An index past the end is
            // cut to the last entry.
            int announced = Math.Min(helper.CurrentRewardIndex, step.Rewards.Count - 1);
            foreach (WinStreakStepReward reward in step.Rewards[(last + 1)..(announced + 1)])
            {
                for (int i = 0; i < reward.Amount; i++)
                {
                    // Counts single rewards over all entries and picks icon, cell and sorting.
                    // Cells must suffice for all of them, but icons are used again: with 5 icons,
                    // number 5 starts from icon 0.
                    int number = flights.Count;
                    Transform bone = bones[number % bones.Count];
                    flights.Add(GetAnimation(reward.RewardType)!.Play(number, last, bone, slots[number], reward, helper.Transform.Position, step).Preserve());
                    bone.SceneObject.SetActive(false);
                }
            }

            last = announced;
        }
    }

    /// <summary>The one way out of the sequence, however far it has come.</summary>
    private void EndRewardSequence()
    {
        // FreeSlot takes the entry out of the list, which ends the loop and rules out a foreach.
        // Left here are cells whose reward never landed as a piece.
        while (m_reservedSlots.Count > 0)
            FreeSlot(m_reservedSlots[^1]);
        PrefabPool.TryReturnInstance(m_chest);
        m_chest = null;
        Session.InputManager.UnblockInput(this);
        RewardSequenceCompleted = true;
        BlockScreen(false);
    }

    /// <summary>Cells and blockers of the board go with the session; the rest would outlive it.</summary>
    private void AbandonRewardSequence()
    {
        m_reservedSlots.Clear();
        PrefabPool.TryReturnInstance(m_chest);
        m_chest = null;
        RewardSequenceCompleted = true;
        BlockScreen(false);
    }

    /// <summary>
    /// Unblocks only if the last call blocked, so WaitForRoom can pass false in every frame and
    /// both ways out can do so without knowing the state.
    /// </summary>
    private void BlockScreen(bool blocks)
    {
        if (blocks)
            GlobalInputBlocker.Instance.BlockInput();
        else if (m_blocksScreen)
            GlobalInputBlocker.Instance.UnblockInput();
        m_blocksScreen = blocks;
    }
}
