/*
 * Prepares and runs the popup before a level. OnShow has Prepare fetch the next level and fill
 * title, goals and boosters from m_nextLevel, then decides whether the booster tutorial applies.
 * The action button ends in one of three ways: no more levels, the screen for adding lives, or
 * confirmed boosters and LevelStart. Booster clicks arrive as global events, which the popup hears
 * only while enabled, and serve the tutorial alone. Derived popups can replace the analytics-like
 * events and the lives screen.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.PowerUps;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>Shows the goals of the next level, lets the player choose boosters, and starts it.</summary>
public partial class PreLevelPopup : Popup, IEventHandler<PLBButtonClickedEvent>
{
    private const string TutorialKey = "pre_level_booster_tutorial";
    private const string SessionId = "m_last_session_id";
    private const string TutorialType = "plb_tutorial";
    private const int TutorialLevel = 5;
    private const float TutorialFadeSeconds = 0.3f;

    /// <summary>
    /// Parallel to m_plbElements: the same index means the same booster.
    /// </summary>
    private PreLevelBoosterDefinition[] m_plbDefinitions = [];
    private PreLevelPopupBoosterUIElement[] m_plbElements = [];
    private PreLevelPopupGoalUIElement[] m_goalElements = [];
    private UiText m_title = null!;
    private CanvasGroup m_tutorialCanvasGroup = null!;
    /// <summary>
    /// Null when there is no next level. The popup still opens then, with its boosters hidden, and
    /// the action button sends NoMoreLevelsEvent.
    /// </summary>
    private LevelV2? m_nextLevel;
    private bool m_isTutorialActive;
    /// <summary>
    /// Kept only in this object, unlike the tutorial's flag in Config, so it is 0 again after a
    /// restart.
    /// </summary>
    private int m_lastSessionId;

    /// <summary>Raised when the player closes the popup without playing.</summary>
    public DesignerEvent ExitButtonClicked { get; } = new();

    /// <summary>Is told false then.</summary>
    public IConsumer<bool>? ExitToggleConsumer { get; set; }

    /// <summary>For a player without lives.</summary>
    protected virtual UIState AddLivesState => UIStatesDbConstants.MainAddLives!;

    private static ItemDatabase Items => EngineHost.Current.Assets.Get<ItemDatabase>("items/board");

    public void Show() => EnterPopup();

    /// <summary>A step of the tutorial, whose card stays until all are chosen.</summary>
    public void OnEventReceived(ref PLBButtonClickedEvent evt)
    {
        // SetFree and SetNotFree are applied to all elements together, so the first one speaks for
        // the rest.
        if (!m_plbElements[0].IsGift)
            return;
        // The step is the number selected now, not the number of clicks: deselecting one of two
        // reports step 1.
        int count = m_plbElements.Count(static element => element.IsSelected);
        if (count == m_plbElements.Length)
            m_tutorialCanvasGroup.JTAlpha(0f, TutorialFadeSeconds);
        NorbelAnalytics.SendEvent(
            new TutorialStepAnalyticsEvent
            {
                tutorial_id = TutorialType,
                tutorial_name = TutorialType,
                level = TutorialLevel,
                step = count,
                tutorial_step_name = LevelPopupParts.Digits(count),
            },
            save: true);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Global.AddListener<PLBButtonClickedEvent>(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Global.RemoveListener<PLBButtonClickedEvent>(this);
    }

    protected override void OnBeforeShow() => LevelNumberUtility.SetRepeatLevel();

    protected override void OnShow()
    {
        EventManager.Global.SendEvent(new OnPopupEnterEvent(this));
        SendPopupShownEvent();
        // Prepare comes before the tutorial, which reads the lock that ShowBoosters sets.
        Prepare();
        base.OnShow();
        TryStartTutorial();
    }

    protected override void OnExitCompleted()
    {
        base.OnExitCompleted();
        if (!m_isTutorialActive)
            return;
        // Takes the gifts back, so the next show starts without them unless TryStartTutorial
        // grants them again.
        foreach (PreLevelPopupBoosterUIElement element in m_plbElements)
            element.SetNotFree();
    }

    protected override void OnActionButtonClicked()
    {
        base.OnActionButtonClicked();
        ExitPopup();
        SendPopupActionButtonClickedEvent();
        // Checked before the lives, so a player who has finished all levels isn't sent to get
        // lives for nothing.
        if (m_nextLevel is null)
        {
            EventManager.Global.SendEvent(new NoMoreLevelsEvent());
        }
        else if (UserInventory.Default.Lives < 1)
        {
            AddLivesState.Enter();
        }
        else
        {
            // Boosters are confirmed only on this path; a player without lives confirms none.
            foreach (PreLevelPopupBoosterUIElement element in m_plbElements)
                element.Confirm();
            // Not awaited, as the start goes on after this popup has closed.
            LevelStart.Run().Forget();
        }
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        SendPopupExitButtonClickedEvent();
        ExitButtonClicked.Invoke();
        ExitToggleConsumer?.Consume(false);
    }

    protected virtual void SendPopupShownEvent() => EventManager.Global.SendEvent(new PreLevelPopupShownEvent());

    protected virtual void SendPopupExitButtonClickedEvent() => EventManager.Global.SendEvent(new PreLevelPopupExitButtonClickedEvent());

    protected virtual void SendPopupActionButtonClickedEvent() => EventManager.Global.SendEvent(new PreLevelPopupActionButtonClickedEvent());

    private static Sprite FindGoalIcon(LevelGoalV2 goal)
    {
        // Looks up level 1 of the goal's chain. GoalIcon comes first, then Icon; with neither, or
        // no template, the placeholder is shown.
        Items.TryGetLevelOfChainSafe(LevelGoalsHelper.GetGoalChainId(goal.ChainId), 1, out ItemTemplate? template);
        return SkinCollection.GetSkin(template?.GoalIcon ?? template?.Icon, skinIndex: 0).PlaceholderIfNull();
    }

    private void Prepare()
    {
        // Clears the choices of an earlier show before the elements are initialized again.
        foreach (PreLevelPopupBoosterUIElement element in m_plbElements)
            element.RevertChanges();
        m_nextLevel = RuntimeLevelDatabase.Instance.GetNextLevel();
        // Logged, not thrown, so the rest of the popup is still filled in.
        if (m_nextLevel is null)
            Log.Exception(new InvalidOperationException("[PreLevelPopup]: Next level is null!"));
        ShowTitle();
        ShowGoals();
        ShowBoosters();
    }

    private void ShowGoals()
    {
        LevelGoalsHelper.CacheOverridenGoals(m_nextLevel, Items);
        List<LevelGoalV2> goals = LevelGoalsHelper.CalculateGoals(m_nextLevel, Items);
        // Adds the igloo's coming goal with a count of 0, unless the list already has that chain.
        if (m_nextLevel is not null && IglooComponentManager.FindComingGoal(m_nextLevel, Items) is { } ice && !goals.Exists(goal => goal.ChainId == ice))
            goals.Add(new LevelGoalV2(ice, 0, GoalFlags.None));
        // Measured after the igloo's goal is added: four goals and that one make five, and the row
        // shrinks.
        m_goalRow.LocalScale = new Vector3(goals.Count > GoalsInFullSize ? CrowdedGoalsScale : 1f);
        foreach ((int index, PreLevelPopupGoalUIElement element) in m_goalElements.Index())
        {
            // With two goals, elements 0 and 1 are on and the rest off.
            element.SceneObject.SetActive(index < goals.Count);
            if (index < goals.Count)
                element.SetData(FindGoalIcon(goals[index]), goals[index].Count);
        }
    }

    private void ShowBoosters()
    {
        foreach ((int index, PreLevelPopupBoosterUIElement element) in m_plbElements.Index())
        {
            element.Initialize(m_plbDefinitions[index]);
            element.SceneObject.SetActive(m_nextLevel is not null);
            // Comparing with false also sends a missing level to the lock, since null isn't false.
            if (m_nextLevel?.Flags.HasFlag(LevelFlags.DisablePreLevelBoosters) == false)
                element.Activate(index);
            else
                element.SetLocked(true);
        }
    }

    /// <summary>The boosters are free at one level, until the player has tried it.</summary>
    private void TryStartTutorial()
    {
        // Runs before every return, so a bubble left from an earlier show is gone.
        m_tutorialCanvasGroup.Alpha = 0f;
        int level = UserInventory.Default.MaxReachedLevelValue;
        if (level != TutorialLevel || m_plbElements[0].IsLocked)
            return;
        int sessionId = Config.Get(SessionId, 0);
        bool wasShown = Config.Get(TutorialKey, defaultValue: false);
        // Gifts end only if all three hold. If the first show had session id 7, reopening with 7
        // keeps them free; with id 8 they stay free at a try count of 0, but not at 1.
        if (wasShown && sessionId != m_lastSessionId && Variable.GetValue("Int_LevelTryCount", 0) > 0)
            return;
        m_lastSessionId = sessionId;
        // Uses the flag as it was read above, before it is set below, so the bubble explains
        // itself once only.
        if (!wasShown)
            Explain(level).Forget();
        foreach (PreLevelPopupBoosterUIElement element in m_plbElements)
            element.SetFree();
        Config.Set(TutorialKey, true);
        m_isTutorialActive = true;
        NorbelAnalytics.SendEvent(new TutorialStartAnalyticsEvent { tutorial_id = TutorialType, tutorial_name = TutorialType, level = level }, save: true);
    }

    private async Promise Explain(int level)
    {
        m_tutorialCanvasGroup.JTAlpha(1f, TutorialFadeSeconds, JTEase.OutBack);
        // Lets a frame pass, so the press that opened the popup isn't taken for the one awaited.
        await Promise.Yield();
        await Promise.WaitUntil(static () => EngineHost.Current.Input.PointerWentDown);
        await Promise.Yield();
        // Sent at the first press anywhere, whatever it hits; the bubble itself stays until
        // OnEventReceived fades it.
        NorbelAnalytics.SendEvent(new TutorialEndAnalyticsEvent { tutorial_id = TutorialType, tutorial_name = TutorialType, level = level }, save: true);
    }
}
