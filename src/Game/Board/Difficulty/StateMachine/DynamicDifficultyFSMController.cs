using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

/// <summary>
/// Tells the difficulty's state machine how levels end, and asks it for the difficulty of new ones. Further tries at a level
/// keep the difficulty of the first.
/// </summary>
public sealed class DynamicDifficultyFSMController :
    GameSystem<DynamicDifficultyFSMController>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<LevelQuitEvent>,
    IEventHandler<AddMovesPopUpClosedEvent>
{
    private const string LastGroupKey = "last_diff_fsm_config_group";
    private const string StartLevelKey = "session_start_level";
    private const string TriesKey = "session_tries";

    [Designer]
    private FSM m_fsm = null!;

    /// <summary>Earlier levels have the difficulty that they name themselves.</summary>
    [Designer]
    private int m_minFsmLevel = 51;

    private DifficultyConfigGroup? m_fsmConfigGroup;

    /// <summary>Of several ends of a level only the first counts.</summary>
    private bool m_triggered;

    /// <summary>The sessions of this run of the program.</summary>
    public static int SessionTries
    {
        get => Config.Get(TriesKey, 0);
        set => Config.Set(TriesKey, value, ConfigFlags.DontSave);
    }

    public static int LevelTryCount => Variable.GetValue("Int_LevelTryCount", 0);

    /// <summary>What the machine chose for the first try at the level; empty if it chose nothing.</summary>
    public static string LastUsedFSMConfigGroupName => Config.Get(LastGroupKey, "");

    /// <summary>The machine's state, if it takes part in this level.</summary>
    public string? CurrentStateName => TakesPart ? m_fsm.CurrentState?.Name : null;

    private static int CurrentLevel => UserInventory.Default.CurrentLevelValue;

    private bool TakesPart => CheckLevelThreshold() && !IsNoDiffLevel();

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        PublishFields();
        if (!TakesPart)
            return;
        m_fsm.Initialize();
        SetCurrentFSMConfigGroup(FindConfigGroup());
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this);
        // The machine's conditions see the tries that the win is about to end.
        eventManager.AddListener<LevelSuccessEvent>(this, Priority.VeryHigh);
        ListenGlobally<LevelQuitEvent>(Priority.VeryHigh);
        ListenGlobally<AddMovesPopUpClosedEvent>(Priority.VeryHigh);
    }

    public bool CheckLevelThreshold() => CurrentLevel >= m_minFsmLevel;

    /// <summary>The difficulty of this level, if the machine has chosen one.</summary>
    public bool TryGetConfig([NotNullWhen(true)] out DifficultyConfigGroup? group) => (group = m_fsmConfigGroup) is not null;

    public bool IsNoDiffLevel() =>
        Session.Level.ContainsAny(LevelFlags.NoDiffConfig)
        || (Config.Get("force_disable_dyn_diff_fsm", false) && !RuntimeLevelDatabase.Instance.IsCaptainsLeagueActive());

    /// <param name="group">None is kept too, or further tries would get the group of an earlier level.</param>
    public void SetCurrentFSMConfigGroup(DifficultyConfigGroup? group)
    {
        m_fsmConfigGroup = group;
        Config.Set(LastGroupKey, group?.Name ?? "");
    }

    public void SetTrigger(FSMTrigger trigger)
    {
        if (m_triggered || !TakesPart)
            return;
        m_triggered = true;
        m_fsm.SetTrigger(trigger);
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        if (!TakesPart)
            return;
        if (Session.AnalyticsObserver?.LevelEndEvent is { } end)
            end.diff_fsm_state = CurrentStateName;
        else
            Log.Exception(new InvalidOperationException(Session.AnalyticsObserver is null ? "AnalyticsObserver is null!" : "LevelEndEvent is null!"));
    }

    public void OnEventReceived(ref LevelSuccessEvent evt) => SetTrigger(FSMTrigger.Win);

    public void OnEventReceived(ref LevelQuitEvent evt) => SetTrigger(FSMTrigger.Lose);

    public void OnEventReceived(ref AddMovesPopUpClosedEvent evt) => SetTrigger(FSMTrigger.Lose);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_fsmConfigGroup = null;
    }

    /// <summary>Writes what the machine's conditions may ask for.</summary>
    private void PublishFields()
    {
        // Both count from the start of the program, so neither is saved.
        SessionTries++;
        if (!Config.Exists(StartLevelKey))
            Config.Set(StartLevelKey, CurrentLevel, ConfigFlags.DontSave);
        Config.Set("session_levels", CurrentLevel - Config.Get(StartLevelKey, 1) + 1);
        Config.Set(ConditionLevelFlag.Field, Session.Level.Flags.ToString());
    }

    private DifficultyConfigGroup? FindConfigGroup()
    {
        string lastName = LastUsedFSMConfigGroupName;
        if (LevelTryCount == 0 || string.IsNullOrWhiteSpace(lastName))
            return AskMachine("FSM Current state is null 1");
        if (DifficultyConfigGroup.TryGetConfigGroup(lastName, out DifficultyConfigGroup? lastGroup))
        {
            Log.Message($"Using last used FSM config group: {lastName}");
            return lastGroup;
        }

        Log.Error($"Failed to get FSM config group by name: {lastName}. Getting from FSM.");
        return AskMachine("FSM current state is null 2");
    }

    private DifficultyConfigGroup? AskMachine(string missingState)
    {
        if (m_fsm.CurrentState is null)
            Log.Exception(new InvalidOperationException(missingState));
        DifficultyConfigGroup? group = m_fsm.GetConfigGroup();
        if (group is not null)
            Log.Message($"Getting new FSM config group from FSM: {group.Name}");
        return group;
    }
}
