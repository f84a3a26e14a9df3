/*
 * Runs the screen of a won level from its showing to the way onward. OnShow pays the rewards, lays
 * out the screen and starts the root animation; OnViewAnimationComplete plays the multiplier views
 * and the attack meter, and Continue then leads to the next level or out of this one. Other code
 * takes part through events, asking for the rewards, their slots, the fade and at last the hiding.
 * A null Rewards marks the screen as hidden, and m_continueTriggered lets each showing be
 * continued only once.
 */
using System.Numerics;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;
using Tallbrook.Social;
using Tallbrook.Social.Ranking;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>
/// The result of a won level. It pays the rewards as it shows, and stays up on the way home, where they fly from it into their
/// counters.
/// </summary>
public sealed partial class WellDoneView :
    Component,
    IEventHandler<WellDoneRewardRootRequest>,
    IEventHandler<LevelSuccessRewardRequest>,
    IEventHandler<WellDoneScreenFadeOutAnimationRequest>,
    IEventHandler<WellDoneScreenHideRequest>,
    IEventHandler<WellDoneAnimationPlayableRequest>,
    IEventHandler<MainSequenceFinishedEvent>
{
    /// <summary>Who reaches it is asked what he thinks of the game.</summary>
    internal const int ReviewLevel = 11;

    /// <summary>The first level whose win fills the attack meter.</summary>
    private const int ProgressStartLevel = 5;

    /// <summary>Whatever goes wrong in the show, the player may go on after this.</summary>
    private const float LongestShowSeconds = 8f;

    /// <summary>
    /// From this view height upwards the well-done art keeps its place; on lower views OnCreated
    /// moves it by a share of SmallScreenShift.
    /// </summary>
    private const float ReferenceHeight = 2436f;
    private const float SmallScreenShift = 120f;

    private static readonly int s_enter = AnimatorHash.Of("enter");
    private static readonly int s_exit = AnimatorHash.Of("exit");

    [Designer]
    private float m_tapToContinueInterval = 1f;

    [Designer]
    private float m_continueDelay = 0.3f;

    [Designer]
    private float m_exitAnimationDuration = 1f;

    private double m_showTime;
    private SessionRunner? m_sessionRunner;
    private LevelV2? m_level;
    private bool m_continueTriggered;
    /// <summary>
    /// Set when the show has ended, and decides which limit CanContinue applies: with the default
    /// interval a tap counts from 1 second after OnShow, but only from 8 seconds while the show is
    /// still running.
    /// </summary>
    private bool m_canTriggerContinue;
    /// <summary>
    /// True from OnShow until the rewards are handed over or the screen hides, so that they are not
    /// offered for a second flight.
    /// </summary>
    private bool m_canPlayRewardSequence;
    private bool m_isProgressEnabled;

    /// <summary>What the level has brought; null while the screen is hidden.</summary>
    public List<LevelRewardV2>? Rewards { get; set; }

    /// <summary>Whether a tap would be taken now.</summary>
    public bool CanContinue => Rewards is not null && !m_continueTriggered
        && SecondsShown >= (m_canTriggerContinue ? m_tapToContinueInterval : LongestShowSeconds);

    private static int MaxReachedLevel => UserInventory.Default.MaxReachedLevelValue;

    private double SecondsShown => EngineHost.Current.Clock.Time - m_showTime;

    public void OnEventReceived(ref WellDoneRewardRootRequest evt)
    {
        LevelRewardType type = evt.RewardType;
        // FindIndex gives -1 for a kind that is not shown, and an index past the last slot for a
        // reward without one. ElementAtOrDefault turns both into null, so the sender receives a
        // null root and text.
        RewardSlot? slot = m_slots.ElementAtOrDefault(m_animatedRewards.FindIndex(reward => reward.Type == type));
        (evt.Root, evt.RootText) = (slot?.Root, slot?.Text);
    }

    public void OnEventReceived(ref LevelSuccessRewardRequest evt)
    {
        evt.Rewards = Rewards;
        // Whoever takes the rewards also takes over their animation, so later playable requests
        // are answered with false.
        m_canPlayRewardSequence = false;
    }

    public void OnEventReceived(ref WellDoneAnimationPlayableRequest evt) => evt.IsPlayable = m_canPlayRewardSequence;

    public void OnEventReceived(ref WellDoneScreenFadeOutAnimationRequest evt)
    {
        foreach (RewardSlot slot in m_slots)
        {
            slot.DifficultyView.ResetVisuals();
            slot.WinStreakView.ResetVisuals();
        }

        PrepareForRewardSequence();
        // What the player opens at home lies in front of the rewards that are on their way.
        m_fadeTweenHandles[0].OnCompleted(m_canvas, static canvas => canvas.SortingOrder = CanvasOrder.Bars + 1);
    }

    public void OnEventReceived(ref WellDoneScreenHideRequest evt) => m_state.Exit();

    /// <summary>If the home screen has failed to take the rewards over, the player must get there all the same.</summary>
    public void OnEventReceived(ref MainSequenceFinishedEvent evt)
    {
        if (m_continueTriggered)
            m_state.Exit();
    }

    /// <summary>Leaves nothing but the rewards.</summary>
    public void PrepareForRewardSequence() => Fade(fadeIn: false, instant: false);

    [DesignerCallable]
    public void OnViewAnimationComplete() => PlayAnimations().Forget();

    public void Continue()
    {
        if (!CanContinue)
            return;
        // Set before the asynchronous part begins, so a second tap during the exit fails
        // CanContinue and cannot start another ContinueAsync.
        m_continueTriggered = true;
        ContinueAsync().Forget();
    }

    protected override void OnCreated()
    {
        m_identityOwner.OnBeforeShow += OnBeforeShow;
        m_identityOwner.OnShow += OnShow;
        m_identityOwner.OnHide += OnHide;
        HideRewardSlots();
        m_winStreakUIController.Initialize();
        this.Listen<WellDoneRewardRootRequest>();
        this.Listen<LevelSuccessRewardRequest>();
        this.Listen<WellDoneScreenFadeOutAnimationRequest>();
        this.Listen<WellDoneScreenHideRequest>();
        this.Listen<WellDoneAnimationPlayableRequest>();
        this.Listen<MainSequenceFinishedEvent>();
        // A view 1218 high gives 1 - 0.5 = 0.5 and so a shift of 60; at 2436 or more the clamp
        // makes it 0.
        float shortness = 1f - Math.Clamp(EngineHost.Current.View.Size.Y / ReferenceHeight, 0f, 1f);
        m_wellDoneVisualParent.AnchoredPosition += new Vector2(0f, SmallScreenShift * shortness);
        DeactivateAfterFirstFrame().Forget();
    }

    /// <summary>
    /// Leaves the object active for its first frame. If OnShow has filled Rewards by then, it must
    /// stay active, or the screen would vanish just after appearing.
    /// </summary>
    private async Promise DeactivateAfterFirstFrame()
    {
        await Promise.Yield();
        if (Rewards is null)
            SceneObject.SetActive(false);
    }

    private void OnBeforeShow()
    {
        HideRewardSlots();
        AttackProgressABStateRequest request = new();
        // The answer comes back in the struct itself, so it is passed by ref and read only after
        // the call.
        EventManager.Global.SendEvent(ref request);
        m_isProgressEnabled = request.IsProgressEnabled;
        // The same test as in PlayAnimations, written differently: a reached level above 5 means a
        // won level of at least 5. Change both together, or the meter would be arranged but not
        // played, or the reverse.
        Arrange(hasMeter: m_isProgressEnabled && MaxReachedLevel > ProgressStartLevel);
        m_attackMeter.Prepare(m_isProgressEnabled);
    }

    private void OnShow()
    {
        m_bgImage.Sprite = BoardBackgroundImageService.Instance.CurrentSprite;
        m_canTriggerContinue = false;
        m_canPlayRewardSequence = true;
        m_continueTriggered = false;
        // CanContinue measures both of its limits from here.
        m_showTime = EngineHost.Current.Clock.Time;
        if (UserInventory.Default.CurrentLevelValue == ReviewLevel)
            ReviewController.StartReviewRequest();
        // Without a runner the session is null as well. CollectRewards then leaves an empty list
        // and not null, so the screen still counts as shown and can be continued.
        UIStateManager.TryGetParameter(LevelEndParameters.RunnerKey, out m_sessionRunner);
        GameSession? session = m_sessionRunner?.CurrentSession;
        // Kept in a field of its own, because the session is ended a few frames later while
        // ContinueAsync still needs the level's flags.
        m_level = session?.Level;
        CollectRewards(session);
        // Paid before anything is shown, so the payment does not depend on how far the animations
        // get.
        GrantRewards();

        SceneObject.SetActive(true);
        m_canvas.Enabled = true;
        // Has to be set at each showing, since the fade-out of the last one ends by moving the
        // canvas to just above the bars.
        m_canvas.SortingOrder = CanvasOrder.Of(UILayer.Three);
        // Undoes at once the fade that PrepareForRewardSequence left behind.
        Fade(fadeIn: true, instant: true);
        FitOtter();
        PlaceRewards();
        m_rootAnimation.Play();
        m_winStreakRoot.SetActive(true);
        m_otterAnimator.SetTrigger(s_enter);
        Kit.Play("board/win");
        DisableBoardDelayed(session).Forget();
        UpdateUserData();
    }

    private void OnHide()
    {
        SceneObject.SetActive(false);
        // Also stops a Multiply loop that is still waiting, and makes CanContinue false.
        Rewards = null;
        m_level = null;
        m_canPlayRewardSequence = false;
        HideRewardSlots();
        m_canvas.Enabled = false;
        m_winStreakRoot.SetActive(false);
    }

    /// <summary>
    /// Gives the win screen three frames before the board's session ends. A session that is no
    /// longer current is left alone; one that is not null was taken from m_sessionRunner, hence the
    /// null-forgiving call.
    /// </summary>
    private async Promise DisableBoardDelayed(GameSession? session)
    {
        await Promise.WaitFrames(3);
        if (session is { IsCurrent: true })
            m_sessionRunner!.EndSession(quit: false, appQuit: false);
    }

    private async Promise PlayAnimations()
    {
        try
        {
            await PlayMultiplierRewardViews();
            // The reached level is one ahead of the won one: at 6, level 5 was won, which is the
            // first to fill the meter.
            int wonLevel = MaxReachedLevel - 1;
            if (m_isProgressEnabled && wonLevel >= ProgressStartLevel)
                await m_attackMeter.PlayAttackProgressAnimation(isFirstAttackMeterFull: wonLevel == ProgressStartLevel);
        }
        finally
        {
            // Done in the finally block, so that the prompt appears and the short limit applies
            // even if a view throws.
            m_canTriggerContinue = true;
            m_prompt.AnimateIn();
        }
    }

    /// <summary>Tells the leaderboards how far the player has come, before he can close the game.</summary>
    private void UpdateUserData()
    {
        int level = Math.Max(MaxReachedLevel, UserInventory.Default.CurrentLevelValue);
        // Below the threshold nothing is stored or announced; if the variable is not set, the
        // limit is 0.
        if (level < Variable.GetValue("Int_SendDataToServerLevelThreshold", 0))
            return;
        // League points are added only while the league is active; otherwise the captain's score
        // is passed on as it stands.
        int points = CaptainsLeagueUtility.IsActive ? Rewards?.Find(static reward => reward.Type == LevelRewardType.Rudder).Count ?? 0 : 0;
        UserProgression progression = new(level, Profiles.GetLocalProgression().Captain + points) { LastUpdated = TimeUtility.DeviceUnixMilliseconds };
        Profiles.SetProgressionAsync(progression).Forget();
        // Carries the same values as the stored progression and does not wait for the storing to
        // finish.
        EventManager.Global.SendEvent(new UserProgressionDataChangedEvent(new LeaderboardViewData
        {
            Id = Profiles.CurrentProfile.UserId,
            UserName = Profiles.CurrentProfile.Username,
            Level = level,
            LastSuccess = DateTime.UnixEpoch.AddMilliseconds(progression.LastUpdated),
            Progression = progression.Captain,
            ServerRank = -1,
        }));
    }

    private async Promise ContinueAsync()
    {
        EventManager.Global.SendEvent(new BeforeWellDoneHiddenEvent());
        if (m_sessionRunner is null)
            Log.Error("Failed to find SessionRunner");
        m_otterAnimator.SetTrigger(s_exit);
        m_prompt.AnimateOut();
        HideOtter().Forget();
        m_attackMeter.HideAttackProgressBar().Forget();
        await Promise.Wait(m_continueDelay);
        try
        {
            // Going straight on takes both the level's flag and an existing next level; a null
            // level counts as one without the flag and leads to the quit.
            if (m_level?.Flags.HasFlag(LevelFlags.ForceContinueLevelProgression) == true && RuntimeLevelDatabase.Instance.NextLevelExists())
                await ContinueWithNextLevel(m_sessionRunner!);
            else
                LevelQuitHelper.TryQuit(quit: false);
        }
        catch (Exception exception)
        {
            // Continue does not await this method, so a failure is reported here. As
            // m_continueTriggered stays true, MainSequenceFinishedEvent can still close the
            // screen.
            Log.Exception(new InvalidOperationException("Failed to continue: " + exception.Message, exception));
        }
    }

    private async Promise ContinueWithNextLevel(SessionRunner runner)
    {
        // Must cover the view before m_state.Exit hides this screen and the runner starts the next
        // level, or the player would see the change.
        await LoadingScreen.Instance.ShowAsync(1f);
        try
        {
            await Promise.Wait(0.5f);
            m_state.Exit();
            await Promise.Yield();
            runner.ContinueSuccess(incrementLevel: false, GameSessionTriggerType.ForceContinue);
            await Promise.WaitFrames(4);
        }
        finally
        {
            // Runs even if the next level fails to start, since the loading screen would otherwise
            // stay on top. The event follows only when hiding has finished.
            await LoadingScreen.Instance.HideAsync(1f);
            EventManager.Global.SendEvent(new LoadingScreenHiddenEvent());
        }
    }

    private async Promise HideOtter()
    {
        await Promise.Wait(m_exitAnimationDuration);
        // OnShow clears the flag, so if another win is shown during the wait, its otter is not
        // switched off.
        if (m_continueTriggered)
            m_otterAnimator.SceneObject.SetActive(false);
    }
}
