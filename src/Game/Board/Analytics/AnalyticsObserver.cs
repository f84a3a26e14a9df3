/*
 * Follows one play of a level and reports it. ResolveDependencies clears the last play's state,
 * notes the boosters and starts the clocks; SubscribeToEvents then registers all handlers. When
 * the board is filled, the start event is sent and LevelEndEvent is created from it, and the other
 * handlers count into that until an end sends it. DisposeInternal reports an undecided play as a
 * quit before it clears everything. Clocks are shared through AnalyticsClock and known by name.
 */
using System.Globalization;
using Tallbrook.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.WinStreak;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

/// <summary>Measures a play of a level, and reports its start and each of its ends.</summary>
[Before<PreLevelBoosterManager>("which spends the boosters that the player has chosen")]
public sealed partial class AnalyticsObserver :
    GameSystem<AnalyticsObserver>,
    IEventHandler<InitializeBoardEvent>
{
    public const string LevelDurationClockName = "level_duration";
    public const string LevelDurationPreBonusClockName = "level_duration_pre_bonus";
    public const string LevelIdleDurationClockName = "level_idle_duration";
    public const string TutorialDurationClockName = "level_tutorial_duration";
    public const string TutorialTotalDurationClockName = "level_tutorial_total_duration";

    private const string LevelTrialKey = "level_trial_number";
    /// <summary>
    /// This level still belongs to onboarding.
    /// </summary>
    private const int LastOnboardingLevel = 11;

    /// <summary>
    /// These run for the whole play: started together when dependencies are resolved, paused
    /// together at an end and stopped on disposal.
    /// </summary>
    private static readonly string[] s_levelClocks = [LevelDurationClockName, LevelDurationPreBonusClockName, LevelIdleDurationClockName];

    /// <summary>
    /// One place for each booster slot; both arrays are filled anew for each play.
    /// </summary>
    private readonly int[] m_boostersUsed = new int[3];
    private readonly int[] m_boostersFree = new int[3];

    /// <summary>
    /// Winning one of these levels sends a milestone event, once per level.
    /// </summary>
    [Designer]
    private int[] m_explicitEventLevelNumbers = [1, 2, 3, 4, 5, 10, 15, 20, 25, 30, 35, 40, 45, 50, 75, 100];

    /// <summary>
    /// PushObservedEvents looks at this before it sends the level's end, a tutorial quit or a
    /// milestone. SendStartEvent doesn't, so starts go out regardless.
    /// </summary>
    [Designer]
    private BoolVariable m_enableSendBoardAnalyticsEvents = null!;

    [Designer]
    private IntVariable m_currentLevel = null!;

    [Designer]
    private StringVariable m_analyticsClockCurrentContextName = null!;

    private MoveCounter m_moveCounter = null!;
    /// <summary>
    /// Kept as it was read, and limited only where the end event needs it. With a stage of 7 and
    /// the third streak enabled, current_streak is 7 and win_streak_stage 3.
    /// </summary>
    private int m_winStreakStage;

    /// <summary>The same for everything that is reported about this play; null until the board is filled.</summary>
    public string? GameGuid { get; private set; }

    /// <summary>What is counted into, from the moment that the board is filled.</summary>
    public MatchLevelEndAnalyticsEvent? LevelEndEvent { get; private set; }

    public int CurrentLevel => m_currentLevel.Value;

    /// <summary>The tries since the last win.</summary>
    public int LevelTrial
    {
        get => EngineHost.Current.Platform.Preferences.GetInt(LevelTrialKey);
        set
        {
            // Stored in the preferences so that the count outlives this object and the session.
            EngineHost.Current.Platform.Preferences.SetInt(LevelTrialKey, value);
            EngineHost.Current.Platform.Preferences.SaveInBackground();
        }
    }

    /// <summary>The hits at obstacles and goals that the level takes.</summary>
    public int ObstacleHitSum => LevelEndEvent?.obstacle_hit_sum ?? Session.Level.ObstacleHitCount;

    /// <summary>Those that are still needed.</summary>
    public int ObstacleHitLeft => LevelEndEvent?.obstacle_hit_left ?? Session.Level.ObstacleHitCount;

    private static AnalyticsClock Clock => AnalyticsClock.Instance;

    /// <summary>
    /// The value -1 tells the reports that no league is active.
    /// </summary>
    private static int LeagueLevel => CaptainsLeagueUtility.IsActive ? CaptainsLeagueUtility.CurrentCaptainsLeagueLevel.Value : -1;

    /// <summary>
    /// Holds for the first try only. The trial is raised before the start is reported, so a first
    /// try reads 1: level 11 counts then, but not on the second try, and level 12 never does.
    /// </summary>
    private bool IsOnboarding => CurrentLevel <= LastOnboardingLevel && LevelTrial <= 1;

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        // Lets objects in the scene resolve the observer, not just the board's own systems.
        sceneContainer.Bind(this);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_moveCounter = boardContainer.Resolve<MoveCounter>();
        PreLevelBoosterManager boosters = boardContainer.Resolve<PreLevelBoosterManager>();
        // The numbers are copied now because PreLevelBoosterManager spends the boosters later; the
        // ordering on this class is there for that. Read after it, they could no longer tell what
        // the player had chosen.
        for (int i = 0; i < m_boostersUsed.Length; i++)
            (m_boostersUsed[i], m_boostersFree[i]) = (boosters.GetBoosterUsedCount(i), boosters.GetFreeBoosterCount(i));
        m_success = null;
        m_scoreBeforeRemainingMoves = null;
        // Marks that no moves are noted yet, since 0 would be a valid count.
        m_movesLeftOnLevelEnd = -1;
        m_analyticsClockCurrentContextName.Value = "board";
        m_winStreakStage = Variable.GetValue("Int_WinStreak", 0);
        // The clocks start here, before the board is filled, so that time is part of the level's
        // duration.
        foreach (string clock in s_levelClocks)
            Clock.StartOrResetCustomClock(clock);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.High);
        ListenToBoard(eventManager);
        ListenToEnds(eventManager);
        ListenToTutorials(eventManager);
    }

    /// <summary>
    /// Just leaves a mark. It goes out when the end event is next sent, which for an undecided play
    /// happens on disposal.
    /// </summary>
    public override void OnApplicationQuit() => LevelEndEvent?.app_quit = 1;

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // A board filled again must not count as another try or replace the events, so this
        // listens once.
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        // Has to come before the start event, whose onboarding field depends on the trial number.
        LevelTrial++;
        GameGuid = CreateId();
        // The start event is built and sent first, as the end event copies its level, source and
        // booster fields. GameGuid must be set by now, for both carry it.
        LevelEndEvent = CreateEndEvent(SendStartEvent(Session.Level), Session.Level);
    }

    protected override void DisposeInternal()
    {
        // Runs before anything is cleared, since the quit event still needs LevelEndEvent, the id
        // and the clocks. A play whose board was never filled has nothing to report.
        if (m_success is null && LevelEndEvent is not null)
            SendQuitEvent();
        LevelEndEvent = null;
        GameGuid = null;
        m_tutorialStartEvent = null;
        m_tutorialStepEvent = null;
        m_success = null;
        // The tutorial clocks may never have been started, so stopping them isn't logged.
        foreach (string clock in (string[])[.. s_levelClocks, TutorialDurationClockName, TutorialTotalDurationClockName])
            Clock.StopCustomClock(clock, logEx: false);
        base.DisposeInternal();
    }

    /// <summary>
    /// The session's id with five random characters behind it, which tell its plays and tutorials
    /// apart.
    /// </summary>
    private static string CreateId() => $"{CommonAnalyticsValues.SessionId}_{RandomString.GenerateUpperCaseAlphaNumeric(5)}";

    private static int Bit(bool isSet) => isSet ? 1 : 0;

    private static void LeaveTrace(string line)
    {
        // Without a crash reporter the line is dropped silently.
        if (DI.TryResolve<ICrashReporter>(out ICrashReporter? crashes))
            crashes.Log(line);
    }

    private static string FindCollectionName(LevelV2 level)
    {
        // Each gap gets its own name: a level without an owner is looked up as
        // not_owned_by_collection, a failed lookup gives unknown_manifest, and a manifest without
        // a name gives unnamed_manifest.
        string owner = string.IsNullOrWhiteSpace(level.OwnerManifest) ? "not_owned_by_collection" : level.OwnerManifest;
        if (!RuntimeLevelDatabase.Instance.TryGetManifest(owner, out Manifest? manifest))
            return "unknown_manifest";
        return string.IsNullOrWhiteSpace(manifest.Name) ? "unnamed_manifest" : manifest.Name;
    }

    private static void DescribeSource(LevelStartAnalyticsEvent start, LevelV2 level)
    {
        // A failure here must not cost the start event. It is logged, and the event goes out with
        // the fields that were set before it.
        try
        {
            start.level_collection = RuntimeLevelDatabase.Instance.GetActiveManifestName();
            // Padded with zeros to five digits whatever the culture, so version 42 becomes 00042.
            start.remote_version = level.Version.ToString("D5", CultureInfo.InvariantCulture);
            start.is_remote_level = Bit(RuntimeLevelDatabase.Instance.IsRemoteLevel(level));
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("Remote level database not found", exception));
        }
    }

    private LevelStartAnalyticsEvent SendStartEvent(LevelV2 level)
    {
        // A level with tutorials of its own isn't marked as onboarding here, even within the first
        // levels. Any level other than the highest one reached counts as a replay.
        LevelStartAnalyticsEvent start = new()
        {
            level_parent_id = level.ParentId,
            level_unique_id = level.Id,
            is_captains_league = Bit(CaptainsLeagueUtility.IsActive),
            captains_league_level = LeagueLevel,
            difficulty_group_name = Session.DynamicDifficultyManager.CurrentDifficultyConfigGroup?.Name ?? "none",
            difficulty_config_name = Session.DynamicDifficultyManager.CurrentDifficultyConfig?.Name ?? "none",
            onboarding_event = Bit(level.Tutorials is not { Count: > 0 } && IsOnboarding),
            replay_after_success = Bit(CurrentLevel != UserInventory.Default.MaxReachedLevelValue),
        };
        // Fills in the level number, among others, which the trace below and the end event read.
        start.Initialize(
            GameGuid!, Session.GameMode.Name, CurrentLevel, randSeed: -1, Session.StartTrigger.ToString(), m_boostersUsed, m_boostersFree,
            level.Difficulty, Variable.GetValue("Int_PityAmount", 0), Bit(LivesManager.Instance.HasUnlimitedLives));
        DescribeSource(start, level);
        NorbelAnalytics.SendEvent(start, save: true);
        LeaveTrace($"LevelStart: {start.level} {start.level_unique_id} {start.level_collection} {start.remote_version}");
        return start;
    }

    /// <summary>It is sent again after moves were bought.</summary>
    private MatchLevelEndAnalyticsEvent CreateEndEvent(LevelStartAnalyticsEvent start, LevelV2 level) => new()
    {
        DisposeOnSend = false,
        level_parent_id = start.level_parent_id,
        level_unique_id = start.level_unique_id,
        level_collection = FindCollectionName(level),
        remote_version = level.Version.ToString("D6", CultureInfo.InvariantCulture),
        is_remote_level = start.is_remote_level,
        game_guid = GameGuid,
        level = start.level,
        rand_seed = start.rand_seed,
        trigger = start.trigger,
        moves_given = m_moveCounter.MovesLeft,
        pre_level_tier = m_boostersUsed.Sum() + Math.Clamp(m_winStreakStage, 0, WinStreakManager.FullStreak),
        plb_1_used_count = start.plb_0_used,
        plb_2_used_count = start.plb_1_used,
        plb_3_used_count = start.plb_2_used,
        free_plb_1_used_count = start.plb_0_free,
        free_plb_2_used_count = start.plb_1_free,
        free_plb_3_used_count = start.plb_2_free,
        obstacle_hit_sum = level.ObstacleHitCount,
        obstacle_hit_left = level.ObstacleHitCount,
        is_unlimited_lives = start.is_unlimited_lives,
        win_streak_stage = Math.Clamp(m_winStreakStage, 0, WinStreakManager.IsStreak3Enabled ? 3 : WinStreakManager.FullStreak),
        try_count = Config.Get("Int_LevelTryCount", 0),
        replay_after_success = start.replay_after_success,
        current_streak = m_winStreakStage,
        pity_amount = start.pity_amount,
        is_easy = start.easy_mode,
        is_hard = start.hard_mode,
        is_super_hard = start.super_hard_mode,
        is_captains_league = start.is_captains_league,
        captains_league_level = start.captains_league_level,
    };
}
