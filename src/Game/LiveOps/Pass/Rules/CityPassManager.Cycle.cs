using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>A cycle takes the window in which it starts, and lasts until its end has been paid out.</summary>
public sealed partial class CityPassManager
{
    private const string LiveOpsName = "citypass";

    private bool m_isCollecting;

    public bool HasPassedFirstStep() => Steps is [var first, ..] && CityPassSavedData.InGameProgress >= first.RequiredProgress;

    public bool HasActiveEvent() => HasPassedFirstStep() && CityPassUtility.IsEventStarted() && !CityPassUtility.IsEventOver();

    public bool CanStartEvent() => HasPassedFirstStep() && !CityPassUtility.IsEventStarted() && ActiveEvent!.CanStart();

    public bool CanEndEvent() => ActiveEvent is not null && CityPassUtility.IsEventStarted() && CityPassUtility.IsEventTimedOut();

    public void TryStartEvent()
    {
        if (!IsEventEnabled || UserInventory.Default.MaxReachedLevelValue < StartLevelThreshold || !CanStartEvent())
            return;

        // A saved start that lies ahead means that the clock was set back: what was claimed stays claimed.
        bool isNew = !CityPassSavedData.HasCycle;
        if (isNew)
            CityPassSavedData.ResetProgress(Steps.Length, deleteInGame: false);
        ActiveEvent!.GetDates(out DateTime start, out DateTime end);
        CityPassSavedData.SetEventDates(start, end);
        CityPassSavedData.EndSequencePlayed = false;
        SetInventoryMax(true);
        EventManager.Global.SendEvent(new CityPassEventStartedEvent());
        if (isNew)
            LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted(LiveOpsName);
    }

    /// <summary>Opens the popup whose closing pays the cycle out.</summary>
    public void TryEndEvent()
    {
        // The home screen's sequence may run again while the popup is up.
        if (CanEndEvent() && !m_isCollecting && UIStatesDbConstants.CityPassEventEnd is { } end && !end.Identities.Exists(static identity => identity.IsOpen()))
            end.Enter();
    }

    /// <summary>Pays a full bank and all that was earned but not claimed, then forgets the cycle.</summary>
    public async Promise TryCollectEventRewardsAsync()
    {
        if (m_isCollecting || ActiveEvent is null || !CityPassSavedData.HasCycle)
            return;

        m_isCollecting = true;
        try
        {
            CityPassSavedData.UIProgress = CityPassSavedData.InGameProgress;
            if (CityPassPremiumBank.IsFull(CityPassSavedData.InGameProgress) && !CityPassSavedData.BankPaid)
                await DI.Resolve<CityPassBankRewardAnimation>().PlayAnimation();
            await TryCollectUnclaimedRewardsAsync(ActiveEvent);
            CityPassSavedData.ResetProgress(Steps.Length, deleteInGame: true);
            SetInventoryMax(false);
            CityPassSavedData.EndSequencePlayed = true;
            EventManager.Global.SendEvent(new CityPassEventEndedEvent());
            LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded(LiveOpsName);
        }
        finally
        {
            m_isCollecting = false;
        }
    }

    public async Promise TryCollectUnclaimedRewardsAsync(CityPassEvent cityPassEvent)
    {
        GridRewardAnimation popup = DI.Resolve<GridRewardAnimation>();
        List<Reward> rewards = [];
        foreach ((int index, bool isPremium) in FindUnclaimed(cityPassEvent.Steps, CityPassSavedData.UIProgress))
        {
            // From here on the popup's backup owes them; the flags reach the disk with it.
            CityPassSavedData.MarkClaimed(index, isPremium);
            rewards.AddRange(cityPassEvent.Steps[index].Reward.GetRewards(isPremium));
        }

        await popup.StartAnimationAsync(rewards, m_settings.HeaderText, m_settings.InfoText, useMixedIcons: true, save: true);
    }

    public void ResetPassData_Admin()
    {
        if (ActiveEvent is null)
            return;

        CityPassSavedData.ResetProgress(ActiveEvent.Steps.Length, deleteInGame: true);
        Log.Message("City pass data reset");
    }

    public void SetEventEndDateNow_Admin()
    {
        if (ActiveEvent is null)
            return;

        DateTime now = CityPassUtility.Now;
        ActiveEvent.GetDates(out DateTime start, out _);
        CityPassSavedData.SetEventDates(start, now);
        Log.Message($"Event end date set to now: {now}");
        TryEndEvent();
    }
}
