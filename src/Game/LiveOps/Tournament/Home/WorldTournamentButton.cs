using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The way to the tournament, with its countdown and the player's rank, and the step at home that brings in the cups.</summary>
public sealed class WorldTournamentButton :
    Component, IBlockSequence, IEventHandler<WorldTournamentEventStartedEvent>, IEventHandler<WorldTournamentEventLoadedEvent>
{
    private Button m_button = null!;
    private Clock m_timer = null!;
    private UiText m_rankText = null!;
    private WorldTournamentRewardBar m_bar = null!;

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    /// <summary>It also stays for a prize that is still to be claimed when no further tournament may begin.</summary>
    public void ValidateVisibility() => SceneObject.SetActive(
        Tournament.HasActiveEvent(includeRewardClaimed: true) || Tournament.CanStartEvent() || (WorldTournamentUtility.CanShowTournamentView() && !Tournament.IsRewardClaimed));

    /// <param name="overrideRank">Shows it even before the first step is collected.</param>
    public async Promise SetRankAsync(bool overrideRank)
    {
        m_rankText.SetText(await WorldTournamentUtility.GetUserRank());
        m_rankText.Transform.Parent!.SceneObject.SetActive(overrideRank || Tournament.CanShowRank());
    }

    public void RefreshVisuals()
    {
        m_button.IsInteractable = true;
        Refresh();
    }

    public void OnButtonClick()
    {
        // The last tournament of a definition may have run out while the button stood there.
        ValidateVisibility();
        if (SceneObject.ActiveSelf && DI.TryResolve(out WorldTournamentView? view))
            view!.Show().Forget();
    }

    public bool CanExecuteSequence() => Tournament.HasActiveEvent(includeRewardClaimed: false) && (Tournament.LastEarnedCupCount > 0 || m_bar.HasUnfinishedClimb);

    public bool WillExecuteBlockAction() => false;

    /// <summary>The show goes on while the next steps play.</summary>
    public Promise ExecuteSequenceAsync()
    {
        m_button.IsInteractable = Tournament.CurrentStepIndex != 0;
        m_bar.PlayProgressAnimation(TakeCups(), () => m_button.IsInteractable = true, () => SetRankAsync(overrideRank: true).Forget()).Forget();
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
        RectTransform root = column.AddRect("Tournament", Vector2.Zero, new Vector2(152f));
        SoundingButton medallion = root.AddMedallion("ui/trophy");
        WorldTournamentRewardBar bar = WorldTournamentRewardBar.Add(root, IconAnimator.Add(medallion.Icon!));
        return root.SceneObject.AddComponent<WorldTournamentButton>(button =>
        {
            (button.m_button, button.m_bar) = (medallion, bar);
            button.m_timer = Clock.Add(medallion.Transform, new Vector2(0f, -88f), 170f);
            button.m_rankText = medallion.Transform.AddBadge("", Hue.Blue, new Vector2(58f, 58f));
            button.m_rankText.Transform.Parent!.SceneObject.SetActive(false);
        });
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        DI.Bind(m_bar);
        m_button.Clicked.Add(OnButtonClick);
        this.Listen<WorldTournamentEventStartedEvent>();
        this.Listen<WorldTournamentEventLoadedEvent>();
    }

    protected override void OnEnabled()
    {
        m_button.IsInteractable = Tournament.LastEarnedCupCount == 0 || Tournament.CurrentStepIndex != 0;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        DI.Dispose<WorldTournamentButton>();
        DI.Dispose<WorldTournamentRewardBar>();
    }

    private static int TakeCups()
    {
        (int cups, Tournament.LastEarnedCupCount) = (Tournament.LastEarnedCupCount, 0);
        return cups;
    }

    private void Refresh()
    {
        ValidateVisibility();
        if (!SceneObject.ActiveSelf)
            return;
        WorldTournamentUtility.SetWorldTournamentClockEndDate(m_timer);
        m_timer.SceneObject.SetActive(Tournament.EventStartTimeString.Length > 0);
        SetRankAsync(overrideRank: false).Forget();
    }
}
