/*
 * Chooses the difficulty config for the current try and keeps count of lost tries at the level.
 * ResolveDependencies gathers the win streak and the enabled boosters, then looks for a group:
 * from the state machine's controller first, else by the name that the level gives. The group is
 * then asked for the config that fits the try count and a tier made of boosters and streak. Losses
 * raise the count once per instance and a win sets it to 0; SetTryCount also mirrors it to Config,
 * where the state machine's conditions read it.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.PowerUps;
using Tallbrook.Board.Specials;
using Tallbrook.Board.WinStreak;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

/// <summary>Chooses how the level treats the player and counts his tries at it.</summary>
[Before<PreLevelBoosterManager>("which spends the boosters that the player has chosen")]
public sealed partial class DynamicDifficultyManager :
    GameSystem<DynamicDifficultyManager>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<PreLevelBoosterPlacementFinishedEvent>,
    IEventHandler<PowerUpBoardActionFinishedEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<LevelQuitEvent>,
    IEventHandler<AddMovesPopUpClosedEvent>
{
    /// <summary>How often the player has failed at the level.</summary>
    [Designer]
    private IntVariable m_levelTryCount = null!;

    /// <summary>
    /// Searched by name when the level's own setting decides; a group from the state machine need
    /// not be listed here.
    /// </summary>
    [Designer]
    private DifficultyConfigGroup[] m_difficultyConfigGroups = [];

    [Designer]
    private PreLevelBoosterDefinition m_rocketPlbDefinition = null!;

    [Designer]
    private PreLevelBoosterDefinition m_tntPlbDefinition = null!;

    [Designer]
    private PreLevelBoosterDefinition m_lightballPlbDefinition = null!;

    private MoveCounter m_moveCounter = null!;
    private AnalyticsObserver m_analyticsObserver = null!;
    private MatchComboModule m_comboModule = null!;
    private MatchPropellerComponentManager m_propellerManager = null!;
    private MatchRocketComponentManager m_rocketManager = null!;
    private MatchTntComponentManager m_tntManager = null!;
    private LightBallComponentSystem m_lightballManager = null!;
    private DynamicDifficultyFSMController m_fsmController = null!;
    /// <summary>
    /// Read once in ResolveDependencies; a negative streak adds nothing to the tier.
    /// </summary>
    private int m_currentStreak;
    /// <summary>
    /// 1 if the booster is enabled for the session, else 0, so that the three counts can be summed
    /// into the tier.
    /// </summary>
    private int m_rocketPlbUsedCount;
    private int m_tntPlbUsedCount;
    private int m_lightballPlbUsedCount;
    private bool m_increasedTryCount;

    /// <summary>The difficulty of this try, or null for a neutral one.</summary>
    public DifficultyConfig? CurrentDifficultyConfig { get; private set; }

    /// <summary>Where the <see cref="CurrentDifficultyConfig"/> was looked for.</summary>
    public DifficultyConfigGroup? CurrentDifficultyConfigGroup { get; private set; }

    public override void OnCreate(GameSession session)
    {
        base.OnCreate(session);
        // Writes the value back unchanged, so that "try_count" in Config agrees with the variable
        // before a condition asks for it.
        SetTryCount(m_levelTryCount.Value);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_moveCounter = boardContainer.Resolve<MoveCounter>();
        m_analyticsObserver = boardContainer.Resolve<AnalyticsObserver>();
        m_comboModule = boardContainer.Resolve<MatchComboModule>();
        m_propellerManager = boardContainer.Resolve<MatchPropellerComponentManager>();
        m_rocketManager = boardContainer.Resolve<MatchRocketComponentManager>();
        m_tntManager = boardContainer.Resolve<MatchTntComponentManager>();
        m_lightballManager = boardContainer.Resolve<LightBallComponentSystem>();
        m_fsmController = boardContainer.Resolve<DynamicDifficultyFSMController>();
        m_currentStreak = boardContainer.Resolve<WinStreakManager>().GetCurrentStreak();
        m_rocketPlbUsedCount = m_rocketPlbDefinition.EnabledForSession ? 1 : 0;
        m_tntPlbUsedCount = m_tntPlbDefinition.EnabledForSession ? 1 : 0;
        m_lightballPlbUsedCount = m_lightballPlbDefinition.EnabledForSession ? 1 : 0;
        // Comes last because the search needs the controller, the streak and the booster
        // definitions.
        TryFindCurrentDifficultyConfig();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.VeryLow);
        eventManager.AddListener<PreLevelBoosterPlacementFinishedEvent>(this, Priority.Low);
        eventManager.AddListener<PowerUpBoardActionFinishedEvent>(this);
        eventManager.AddListener<LevelFailEvent>(this);
        // The controller listens with VeryHigh priority, so the machine handles the win while
        // "try_count" still holds the failed tries; the reset here comes after it.
        eventManager.AddListener<LevelSuccessEvent>(this);
        ListenGlobally<LevelQuitEvent>();
        ListenGlobally<AddMovesPopUpClosedEvent>();
    }

    [PublicAPI]
    public DifficultyConfig? GetConfig() => CurrentDifficultyConfig;

    /// <summary>Chooses the difficulty of this try.</summary>
    public void TryFindCurrentDifficultyConfig()
    {
        // Read afresh on each call, so a booster switched on or off since the last search changes
        // the tier.
        m_rocketPlbUsedCount = m_rocketPlbDefinition.EnabledForSession ? 1 : 0;
        m_tntPlbUsedCount = m_tntPlbDefinition.EnabledForSession ? 1 : 0;
        m_lightballPlbUsedCount = m_lightballPlbDefinition.EnabledForSession ? 1 : 0;
        CurrentDifficultyConfigGroup = FindConfigGroup();
        CurrentDifficultyConfig = CurrentDifficultyConfigGroup is { } group ? FindConfig(group) : null;
    }

    /// <summary>However a level is lost, and however many events tell it, it is lost once.</summary>
    public void IncreaseTryCount()
    {
        // A LevelFailEvent from quitting followed by a LevelQuitEvent takes the count from 2 to 3,
        // and the second call leaves it at 3.
        if (m_increasedTryCount)
            return;
        m_increasedTryCount = true;
        SetTryCount(m_levelTryCount.Value + 1);
    }

    /// <summary>
    /// Stops at 0 and leaves m_increasedTryCount as it is, so a loss already counted by this
    /// instance cannot be counted again afterwards.
    /// </summary>
    [PublicAPI]
    public void DecreaseTryCount() => SetTryCount(Math.Max(m_levelTryCount.Value - 1, 0));

    public void ResetTryCount() => SetTryCount(0);

    public void OnEventReceived(ref LevelFailEvent evt)
    {
        // Other failures are not counted here; their count rises with AddMovesPopUpClosedEvent or
        // LevelQuitEvent.
        if (evt.IsFromQuit)
            IncreaseTryCount();
    }

    public void OnEventReceived(ref LevelSuccessEvent evt) => ResetTryCount();

    public void OnEventReceived(ref LevelQuitEvent evt) => IncreaseTryCount();

    public void OnEventReceived(ref AddMovesPopUpClosedEvent evt) => IncreaseTryCount();

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        CurrentDifficultyConfig = null;
        CurrentDifficultyConfigGroup = null;
    }

    /// <summary>Takes what the player's history suggests, else what the level names.</summary>
    private DifficultyConfigGroup? FindConfigGroup()
    {
        LevelV2 level = Session.Level;
        // This flag outranks both NoDiffConfig and the machine: a level with both flags still gets
        // the group that it names.
        if (!level.ContainsAny(LevelFlags.ForceUseLevelDiffConfig))
        {
            if (level.ContainsAny(LevelFlags.NoDiffConfig))
            {
                FSMLog.Log("Level NoDiffFlag is set");
                return null;
            }

            // Gives the group that the controller settled in BindDependencies. Without one, the
            // search goes on with the level's own name.
            if (m_fsmController.TryGetConfig(out DifficultyConfigGroup? chosen))
            {
                FSMLog.Log($"Diff Cfg group: {chosen.Name}");
                return chosen;
            }

            // Affects the log alone: from the threshold level on, a silent machine is worth a
            // line, while below it that is normal.
            if (m_fsmController.CheckLevelThreshold())
                FSMLog.Log("Diff Cfg not provided");
        }

        string? name = level.DifficultyConfig.Name;
        if (string.IsNullOrEmpty(name))
        {
            Log.Warning("Level difficulty config name is empty");
            return null;
        }

        // The name must match exactly, including case. An unknown name is logged and gives null,
        // hence a neutral try.
        DifficultyConfigGroup? group = Array.Find(m_difficultyConfigGroups, group => group.Name == name);
        if (group is null)
            Log.Error($"Couldn't find difficulty config group with name {name}");
        return group;
    }

    private DifficultyConfig? FindConfig(DifficultyConfigGroup group)
    {
        int tryCount = m_levelTryCount.Value;
        // Rocket and TNT enabled with a streak of 3 give 1 + 1 + 0 + 3 = 5; with a streak of -2
        // they give 2.
        int tier = m_rocketPlbUsedCount + m_tntPlbUsedCount + m_lightballPlbUsedCount + Math.Max(m_currentStreak, 0);
        // Stored even if the group has no config for this try. When no group is found this method
        // isn't called, and the earlier name stays.
        Config.Set(FSM.LastUsedGroupField, group.Name);
        // The lookup runs inside the log's argument and fills the config that is returned, so it
        // must survive any change to the logging.
        Log.Message(group.TryGetConfig(tryCount, tier, out DifficultyConfig? config)
            ? $"Found difficulty config for try count {tryCount} and pre-level tier {tier} with name {config.Name}, group={group.Name}"
            : $"Couldn't find difficulty config for try count {tryCount} and pre-level tier {tier}");
        return config;
    }

    /// <summary>
    /// Keeps the variable and its copy in Config in step; setting the variable alone would leave
    /// the machine's conditions with the old count.
    /// </summary>
    private void SetTryCount(int count)
    {
        m_levelTryCount.Value = count;
        Config.Set("try_count", count);
    }
}
