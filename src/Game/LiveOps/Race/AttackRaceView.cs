/*
 * Shows the race as lanes of boats and replays what has changed since the player last looked.
 * Lanes are created or refreshed when the view is created and when a race starts. On showing,
 * boats and bar are first set to the progress kept in AnimationProgressEventUsers, then moved to
 * the current rows, which are stored as the new last seen state. Input may be blocked meanwhile
 * and has to be released on every path. Leaving the screen settles the race: it pays a finisher,
 * or ends a race that is lost or expired.
 */
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The race screen. The boats wait where the player last saw them and then sail to where they are.</summary>
public sealed partial class AttackRaceView :
    TournamentView<AttackRaceView>,
    IEventHandler<AttackRaceEventStartedEvent>,
    IEventHandler<AttackRaceEventCompletedEvent>
{
    private readonly AttackRaceLaneSettings m_laneSettings = EngineHost.Current.Assets.Get<AttackRaceLaneSettings>("race/lane");
    private SizeDeltaProgressBar m_progressBar = null!;
    private CollectIcon[] m_prizes = [];

    protected override bool AnimateEntriesOnShow => false;

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    /// <summary>
    /// Built anew from Entries at each use, so it follows their order; every entry must carry its
    /// lane as CustomReference.
    /// </summary>
    private IEnumerable<AttackRaceEntry> Lanes => Entries.Select(static entry => (AttackRaceEntry)entry.CustomReference!);

    public async Promise InitializeViewAsync()
    {
        if (Race.CurrentEvent is null)
            return;
        // Lanes of an earlier race are reused; new ones are made only while there are none.
        await (Entries.Count > 0 ? RefreshEntries() : CreateEntries());
        await PlaceBoatsAsLastSeen();
    }

    public async Promise OnShowAsync()
    {
        SetTimer(Timer);
        await PlaceBoatsAsLastSeen();

        // The time that is left would promise a prize.
        if (await IsDecidedAsync())
            Timer.FinishClock();
        List<TournamentUser> rows = await GetTournamentUsersAsync();
        // Has to be worked out before the rows are stored at the end, or old and new would be the
        // same and no boat would sail.
        bool hasChanged = AttackRaceManager.HasProgressionChanged(AttackRaceManager.GetPointsByName(Race.AnimationProgressEventUsers), rows);
        // Pairs by position alone, so lanes and rows must be in the same order. If one side is
        // longer, its surplus is left out.
        foreach ((AttackRaceEntry lane, TournamentUser row) in Lanes.Zip(rows))
        {
            float share = AttackRaceManager.GetShare(row.CurrentProgression);
            if (hasChanged)
            {
                lane.Show(share);
                continue;
            }

            // Nothing to replay: the boat is put in place at once, and a finished one gets its
            // finish without the animation.
            lane.SetCurrentProgress(share);
            if (lane.HasFinished)
                lane.OnBoatProgressCompleted(animate: false).Forget();
        }

        FillProgressBar(hasChanged).Forget();
        if (hasChanged)
            Kit.Play("race/sail");
        else
            GlobalInputBlocker.Instance.UnblockInput(); // No boat will arrive and do it.
        // The race may have ended during the waits above; its rows must not be kept then as last
        // seen.
        if (Race.HasActiveEvent())
            Race.AnimationProgressEventUsers = rows;
    }

    public void OnEventReceived(ref AttackRaceEventStartedEvent evt) => InitializeViewAsync().Forget();

    public void OnEventReceived(ref AttackRaceEventCompletedEvent evt)
    {
        // Hiding ends everybody's block of the input, and a race can end while another screen holds one.
        if (Canvas.Enabled)
            Hide();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<AttackRaceEventStartedEvent>();
        this.Listen<AttackRaceEventCompletedEvent>();
        Canvas.Enabled = false;
        SceneObject.SetActive(false);
        // Covers a race that is already running when the screen is created. A later one comes
        // through the started event.
        InitializeViewAsync().Forget();
    }

    protected override bool CanShow() => Race.HasActiveEvent();

    protected override void SetTimer(Clock clock) => clock.SetEndDate(Race.EventEndTime);

    protected override Promise<string> GetUserNameAsync() => Race.GetUserNameAsync();

    /// <summary>
    /// Unsorted, so that a rival keeps his lane when he overtakes another. OnShowAsync relies on
    /// this when it pairs lanes with rows.
    /// </summary>
    protected override Promise<List<TournamentUser>> GetTournamentUsersAsync() => Race.GetEventUsersAsync(sort: false);

    protected override Promise<int> GetRankAsync(int index, string userName) => Race.GetRankAsync(userName);

    protected override Reward[] GetEndRewards(int rank) => Race.GetEndRewards(rank);

    protected override void OnInfoClicked() => UIStatesDbConstants.AttackRaceInfoPopup?.Enter();

    protected override void OnShow() => OnShowAsync().Forget();

    protected override async Promise OnBeforeShowInternal()
    {
        SceneObject.SetActive(true);
        // With the player home or the race decided, taps are held off until a boat's arrival,
        // OnShowAsync or hiding releases them.
        if (await Race.IsEventCompletedByUserAsync(await GetUserNameAsync()) || await IsDecidedAsync())
            GlobalInputBlocker.Instance.BlockInput();

        // A player without a stored row starts from 0 points.
        int lastSeen = AttackRaceManager.GetPointsByName(Race.AnimationProgressEventUsers).GetValueOrDefault(await GetUserNameAsync());
        m_progressBar.Show(lastSeen, AttackRaceManager.ProgressionToComplete);

        // The box that opens looks the same for each rank.
        foreach ((int index, CollectIcon prize) in m_prizes.Index())
            prize.SetData(LiveOpsTournamentUtility.ToCollectIconData(GetEndRewards(index + 1), enableClick: true, useChest: false, giftIndex: 0));
    }

    protected override void OnHideInternal()
    {
        foreach (AttackRaceEntry lane in Lanes)
            lane.Hide();
        // The screen can close before a boat has arrived to release the input, so it is done here
        // too.
        GlobalInputBlocker.Instance.UnblockInput();
    }

    /// <summary>Leaving takes the prize of a finisher, and ends a race that is lost.</summary>
    protected override async Promise OnExitClickedAsync()
    {
        string userName = await GetUserNameAsync();
        await base.OnExitClickedAsync();
        // Asked first, because a race can be decided with the player among its winners, and he
        // must get his prize rather than just see it end.
        if (await Race.IsEventCompletedByUserAsync(userName))
        {
            Race.CollectRewards(await Race.GetRankAsync(userName)).Forget();
        }
        else if (await IsDecidedAsync())
        {
            // Awaited, so that the old race is over before the next one is requested.
            await Race.OnEventEnd(0f);
            AttackRaceManager.TryRequestEventStart();
        }
        else if (Race.IsEventExpired())
        {
            // Time ran out with prizes still open: the race ends, but no new one is requested from
            // here.
            await Race.OnEventEnd(0f);
        }
    }

    private static async Promise<bool> IsDecidedAsync() => await Race.GetCompletedUsersCountAsync() >= AttackRaceManager.PaidRanks;

    /// <summary>In step with the player's boat.</summary>
    private async Promise FillProgressBar(bool animated)
    {
        if (animated)
            await Promise.Wait(m_laneSettings.AnimationStartDelay);
        // The answer comes back in the struct passed by reference; if no handler fills it in, the
        // progress stays 0.
        AttackProgressRequest request = default;
        EventManager.Global.SendEvent(ref request);
        // Rounded, since a product just below a whole number, such as 6.9999, would be cut to 6 by
        // the cast alone.
        int points = (int)MathF.Round(request.CurrentProgress * AttackRaceManager.ProgressionToComplete);
        (m_progressBar.ProgressDuration, m_progressBar.ProgressEase) = (m_laneSettings.BoatMoveDuration, m_laneSettings.BoatMoveEase);
        // A bar that stays empty would show the end of its fill meanwhile.
        m_progressBar.SetProgress(request.CurrentProgress, points, animated && request.CurrentProgress > m_progressBar.Progress);
    }

    private async Promise PlaceBoatsAsLastSeen()
    {
        await Race.UpdateCompletionDatesAsync();
        Dictionary<string, int> lastSeen = AttackRaceManager.GetPointsByName(Race.AnimationProgressEventUsers);
        // Copied to a list because the loop waits for each rank, and Entries could change in
        // between.
        foreach ((int index, AttackRaceEntry lane) in Lanes.ToList().Index())
        {
            lane.SetRank(await GetRankAsync(index, lane.AssignedUser));
            // A name that isn't among the last seen rows starts from 0 points.
            lane.SetCurrentProgress(AttackRaceManager.GetShare(lastSeen.GetValueOrDefault(lane.AssignedUser)));
            lane.SetRopeVisibility(isLast: index == Entries.Count - 1);
        }
    }
}
