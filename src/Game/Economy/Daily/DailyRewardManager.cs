/*
 * Decides when a daily reward is due, grants it and runs the popup as a step of the home sequence.
 * The saved index names the next day and the saved date starts the 24-hour wait; a claim changes
 * both through IncreaseGiveRewardIndex. ExecuteSequenceAsync shows the popup and waits, the
 * popup's tile calls back into ClaimReward, and the popup's completed event ends the wait.
 * CollectAllSequenceRewards claims without a popup.
 */
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The step at home that offers a reward every 24 hours. After the last day of the list it begins again.</summary>
public sealed class DailyRewardManager : SingletonBehaviour<DailyRewardManager>, IBlockSequence, IEventHandler<DailyRewardCompletedEvent>
{
    private readonly DailyRewardCollection m_dailyRewardCollection = EngineHost.Current.Assets.Get<DailyRewardCollection>("daily/rewards");
    private readonly DateTimer m_dateTimer = new() { Name = "DailyReward_LastClaim" };
    private readonly IntVariable m_dailyRewardIndexVariable = Variable.Get<IntVariable>("Int_DailyRewardIndex");
    private readonly IntVariable m_currentLevelVariable = UserInventory.Default.CurrentLevel;

    private DailyRewardPopup m_dailyRewardPopup = null!;
    private bool m_sequenceCompleted;

    public static bool IsDailyRewardEnabled => Config.Get("daily_reward_enabled", false);

    /// <summary>How many levels the player must have won.</summary>
    public int MinLevelForDailyReward { get; set; } = 20;

    /// <summary>Lets a claim count as yesterday's.</summary>
    public bool DebugMode { get; set; }

    /// <summary>The day that is claimed next, from 0 on.</summary>
    public int CurrentRewardIndex => m_dailyRewardIndexVariable.Value;

    public static DailyRewardManager Add(Transform parent) => new SceneObject("Daily reward", parent).AddComponent<DailyRewardManager>(manager =>
        manager.m_dailyRewardPopup = DailyRewardPopup.Add(parent, manager.m_dailyRewardCollection));

    /// <summary>
    /// The current level does not count as won, so one is taken off: with a minimum of 20, level 21
    /// is the first that qualifies.
    /// </summary>
    public bool CanGiveReward() =>
        IsDailyRewardEnabled && m_currentLevelVariable.Value - 1 >= MinLevelForDailyReward && m_dateTimer.HasDaysPassed(1, use24HourCycle: true);

    public void ClaimReward()
    {
        if (!CanGiveReward())
            return;

        StartOverAfterLastDay();
        IncreaseGiveRewardIndex();
        // The index has already moved on, so the day just claimed is one below it: 0 becomes 1 and
        // Rewards[0] is granted.
        m_dailyRewardCollection.Rewards[CurrentRewardIndex - 1].Claim();
    }

    /// <summary>Notes that today's reward is gone.</summary>
    public void IncreaseGiveRewardIndex()
    {
        // In debug mode the date lies a day back, so the 24 hours have passed at once and the next
        // day can be claimed.
        m_dateTimer.UpdateDate(EngineHost.Current.Clock.LocalNow.AddDays(DebugMode ? -1 : 0));
        m_dailyRewardIndexVariable.Add(1);
    }

    public bool CanExecuteSequence() => CanGiveReward();

    public bool WillExecuteBlockAction() => CanGiveReward();

    public void CollectAllSequenceRewards() => ClaimReward();

    public async Promise ExecuteSequenceAsync()
    {
        using (new ScreenHold().UnblockInput())
        {
            // With nothing due no popup opens and no event would come from it, so the wait must
            // begin already fulfilled.
            m_sequenceCompleted = !CanGiveReward();
            if (!m_sequenceCompleted)
                ShowPopup();
            await Promise.WaitUntil(() => m_sequenceCompleted);
        }

        if (HomeSequence.Steps.WillAnySequenceExecuteAfter(this))
            await DI.Resolve<MainRewardController>().WaitForRewardCollectAnimations();
    }

    public void ShowPopup()
    {
        StartOverAfterLastDay();
        m_dailyRewardPopup.Initialize(m_dailyRewardCollection);
        m_dailyRewardPopup.EnterPopup();
    }

    public void OnEventReceived(ref DailyRewardCompletedEvent evt) => m_sequenceCompleted = true;

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;

        HomeSequence.Steps.AddChildRuntime(this);
        this.Listen<DailyRewardCompletedEvent>();
    }

    /// <summary>
    /// After the last claim the index stays equal to the list's length, such as 7 of 7, until the
    /// next claim or popup. The flags are cleared along with it, because Claim skips an entry whose
    /// flag is set.
    /// </summary>
    private void StartOverAfterLastDay()
    {
        if (CurrentRewardIndex < m_dailyRewardCollection.Rewards.Length)
            return;

        m_dailyRewardCollection.ResetAll();
        m_dailyRewardIndexVariable.Value = 0;
    }
}
