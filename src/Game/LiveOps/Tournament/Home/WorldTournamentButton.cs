using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.LiveOps;

/// <summary>The way to the tournament, with its countdown and the player's rank, and the step at home that brings in the cups.</summary>
public sealed class WorldTournamentButton :
    Component, IBlockSequence, IEventHandler<WorldTournamentEventStartedEvent>, IEventHandler<WorldTournamentEventLoadedEvent>
{
    private EventMedallion m_medallion = null!;
    private WorldTournamentRewardBar m_bar = null!;

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    /// <summary>It also stays for a prize that is still to be claimed when no further tournament may begin.</summary>
    public void ValidateVisibility() => m_medallion.Refresh();

    /// <param name="overrideRank">Shows it even before the first step is collected.</param>
    public async Promise SetRankAsync(bool overrideRank)
    {
        int rank = await WorldTournamentUtility.GetUserRank();
        m_medallion.Badge = overrideRank || Tournament.CanShowRank() ? $"{rank}" : "";
    }

    public void RefreshVisuals()
    {
        m_medallion.Button.IsInteractable = true;
        Refresh();
    }

    public void OnButtonClick()
    {
        // The tournament may have run out while the button stood there, and be the last one of its definition.
        Tournament.ForgetIfSettled();
        ValidateVisibility();
        if (SceneObject.ActiveSelf && DI.TryResolve(out WorldTournamentView? view))
            view!.Show().Forget();
    }

    public bool CanExecuteSequence() => Tournament.HasActiveEvent(includeRewardClaimed: false)
        && (Tournament.LastEarnedCupCount > 0 || m_bar.HasUnfinishedClimb);

    public bool WillExecuteBlockAction() => false;

    /// <summary>The show goes on while the next steps play.</summary>
    public Promise ExecuteSequenceAsync()
    {
        m_medallion.Button.IsInteractable = Tournament.CurrentStepIndex != 0;
        m_bar.PlayProgressAnimation(TakeCups(), () => m_medallion.Button.IsInteractable = true, () => SetRankAsync(overrideRank: true).Forget()).Forget();
        return Promise.Resolved();
    }

    public void CollectAllSequenceRewards()
    {
        if (TakeCups() is > 0 and int cups)
            m_bar.OnSequenceSkip(cups);
    }

    public void OnEventReceived(ref WorldTournamentEventStartedEvent evt) => RefreshVisuals();

    public void OnEventReceived(ref WorldTournamentEventLoadedEvent evt) => Refresh();

    internal static WorldTournamentButton Add(Transform column)
    {
        EventMedallion medallion = EventMedallion.Add(
            column, "ui/trophy", MedallionGround.Blue, Hue.Blue, IsOn,
            static () => Tournament.EventStartTimeString.Length > 0 ? Tournament.EventEndTime : null);
        WorldTournamentRewardBar bar = WorldTournamentRewardBar.Add(medallion.Transform, IconAnimator.Add(medallion.Button.Icon!));
        return medallion.SceneObject.AddComponent<WorldTournamentButton>(button =>
        {
            button.m_medallion = medallion;
            button.m_bar = bar;
        });
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        DI.Bind(m_bar);
        m_medallion.Button.Clicked.Add(OnButtonClick);
        m_medallion.FollowRivals(() => SetRankAsync(overrideRank: true).Forget());
        this.Listen<WorldTournamentEventStartedEvent>();
        this.Listen<WorldTournamentEventLoadedEvent>();
        // The result may have counted the first cups, for which the button still waits.
        this.Listen<MainSequenceFinishedEvent>(() => m_medallion.Button.IsInteractable |= Tournament.CurrentStepIndex != 0);
    }

    protected override void OnEnabled()
    {
        Tournament.ForgetIfSettled();
        m_medallion.Button.IsInteractable = Tournament.LastEarnedCupCount == 0 || Tournament.CurrentStepIndex != 0;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        DI.Dispose<WorldTournamentButton>();
        DI.Dispose<WorldTournamentRewardBar>();
    }

    private static bool IsOn() =>
        Tournament.HasActiveEvent(includeRewardClaimed: true)
        || Tournament.CanStartEvent()
        || (WorldTournamentUtility.CanShowTournamentView() && !Tournament.IsRewardClaimed);

    private static int TakeCups()
    {
        (int cups, Tournament.LastEarnedCupCount) = (Tournament.LastEarnedCupCount, 0);
        return cups;
    }

    private void Refresh()
    {
        if (m_medallion.Refresh())
            SetRankAsync(overrideRank: false).Forget();
    }
}
