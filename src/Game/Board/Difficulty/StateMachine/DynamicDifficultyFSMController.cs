using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

/// <summary>
/// Tells the difficulty's state machine how levels end, and asks it for the difficulty of new ones. Further tries at a level
/// keep the difficulty of the first.
/// </summary>
public sealed class DynamicDifficultyFSMController :
    GameSystem<DynamicDifficultyFSMController>,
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

    private static int CurrentLevel => Variable.GetValue("Int_CurrentLevel", 0);

    private bool TakesPart => CheckLevelThreshold() && !IsNoDiffLevel();

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        PublishFields();
        if (!TakesPart)
            return;
        m_fsm.Initialize();
        m_fsmConfigGroup = FindConfigGroup();
        if (m_fsmConfigGroup is not null)
            Config.Set(LastGroupKey, m_fsmConfigGroup.Name);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // The machine's conditions see the tries that the win is about to end.
        eventManager.AddListener<LevelSuccessEvent>(this, Priority.VeryHigh);
        EventManager.Global.AddListener<LevelQuitEvent>(this, Priority.VeryHigh);
        EventManager.Global.AddListener<AddMovesPopUpClosedEvent>(this, Priority.VeryHigh);
    }

    public bool CheckLevelThreshold() => CurrentLevel >= m_minFsmLevel;

    /// <summary>The difficulty of this level, if the machine has chosen one.</summary>
    public bool TryGetConfig([NotNullWhen(true)] out DifficultyConfigGroup? group) => (group = m_fsmConfigGroup) is not null;

    public void OnEventReceived(ref LevelSuccessEvent evt) => SetTrigger(FSMTrigger.Win);

    public void OnEventReceived(ref LevelQuitEvent evt) => SetTrigger(FSMTrigger.Lose);

    public void OnEventReceived(ref AddMovesPopUpClosedEvent evt) => SetTrigger(FSMTrigger.Lose);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        EventManager.Global.RemoveListener<LevelQuitEvent>(this);
        EventManager.Global.RemoveListener<AddMovesPopUpClosedEvent>(this);
        m_fsmConfigGroup = null;
    }

    /// <summary>Writes what the machine's conditions may ask for.</summary>
    private void PublishFields()
    {
        // Both count from the start of the program, so neither is saved.
        Config.Set(TriesKey, Config.Get(TriesKey, 0) + 1, ConfigFlags.DontSave);
        if (!Config.Exists(StartLevelKey))
            Config.Set(StartLevelKey, CurrentLevel, ConfigFlags.DontSave);
        Config.Set("session_levels", CurrentLevel - Config.Get(StartLevelKey, 1) + 1);
        Config.Set(ConditionLevelFlag.Field, Session.Level.Flags.ToString());
    }

    private bool IsNoDiffLevel() =>
        Session.Level.ContainsAny(LevelFlags.NoDiffConfig)
        || (Config.Get("force_disable_dyn_diff_fsm", false) && !RuntimeLevelDatabase.Instance.IsCaptainsLeagueActive());

    private DifficultyConfigGroup? FindConfigGroup()
    {
        string lastName = Config.Get(LastGroupKey, "");
        if (Variable.GetValue("Int_LevelTryCount", 0) > 0 && !string.IsNullOrWhiteSpace(lastName))
        {
            if (DifficultyConfigGroup.TryGetConfigGroup(lastName, out DifficultyConfigGroup? lastGroup))
            {
                Log.Message($"Using last used FSM config group: {lastName}");
                return lastGroup;
            }

            Log.Error($"Failed to get FSM config group by name: {lastName}. Getting from FSM.");
        }

        DifficultyConfigGroup? group = m_fsm.GetConfigGroup();
        if (group is not null)
            Log.Message($"Getting new FSM config group from FSM: {group.Name}");
        return group;
    }

    private void SetTrigger(FSMTrigger trigger)
    {
        if (m_triggered || !TakesPart)
            return;
        m_triggered = true;
        m_fsm.SetTrigger(trigger);
    }
}
