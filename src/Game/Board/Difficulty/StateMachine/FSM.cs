/*
 * Runs a state machine whose current state outlives the program. Initialize picks the state to
 * start in (entry point, saved state or first state) and then fires NewSession. SetTrigger runs
 * the current state's matching actions, saves its persistent fields and tries its transitions in
 * order. Conditions, actions and GetConfigGroup share m_context, which is replaced whenever a
 * state is entered. Before Initialize there is no state: SetTrigger logs an error and
 * GetConfigGroup returns null.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;
using JetBrains.Annotations;
using Tallbrook.Analytics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Difficulty;

/// <summary>
/// Follows the player from level to level and from run to run, and chooses the difficulty of what he plays next. Failures in
/// its data are logged, and it goes on.
/// </summary>
public sealed class FSM : DataAsset
{
    /// <summary>The name of the difficulty that the last level was begun with.</summary>
    public const string LastUsedGroupField = "last_used_diff_cfg";

    /// <summary>
    /// One counter shared by all states, since EnterState starts it again at 1; conditions can read
    /// it as a game-wide value.
    /// </summary>
    private const string SessionsField = "state_sessions";

    /// <summary>Values of the game that count as 0 until somebody writes them.</summary>
    public static readonly IReadOnlyList<string> FieldNames =
    [
        "session_delta_m", "session_duration_m", SessionsField, "session_levels", "level", "level_last_digit", "try_count",
        "win_streak_raw", "win_streak_full", "lose_streak_raw", "spend", "moves_left",
    ];

    /// <summary>
    /// Belongs to CurrentState; EnterState replaces the two together.
    /// </summary>
    private Context m_context = new();
    private bool m_isInitialized;

    /// <summary>The state that the player is in is saved under it.</summary>
    [Designer]
    public string Id { get; set; } = "";

    [Designer]
    public bool EnableLogging { get; set; } = true;

    /// <summary>Lets a new run begin in another state than the last one ended in.</summary>
    [Designer]
    public ConditionalTreeNode<EntryPoint>? EntryPointSelector { get; set; }

    /// <summary>New players begin in the first one.</summary>
    [Designer]
    public List<State> States { get; set; } = [];

    /// <summary>Null before <see cref="Initialize"/>.</summary>
    public State? CurrentState { get; private set; }

    [PublicAPI]
    public Context CurrentContext => m_context;

    /// <summary>The state that the player was last in, or an empty text.</summary>
    public string SavedStateName => Config.Get(ConfigName, "");

    /// <summary>
    /// Key of the saved state's name and prefix of the stored fields, so a changed Id loses sight
    /// of both. An Id of "main" gives "fsm_main".
    /// </summary>
    public string ConfigName => Id.Length > 0 ? "fsm_" + Id : throw new InvalidOperationException("FSM Id is not set");

    /// <summary>The runs of the program that the player has spent in the state.</summary>
    public static int StateSessions
    {
        get => Config.Get(SessionsField, 0);
        set => Config.Set(SessionsField, value);
    }

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    /// <summary>A value of the whole game.</summary>
    public static bool TryGetGlobalField(string key, [NotNullWhen(true)] out string? value)
    {
        // A written value wins. Otherwise listed names give "0" and the last group the text
        // "null", which conditions can compare; other keys give a null reference, on which
        // Context.GetValue throws.
        if (!Config.TryGet(key, out value))
            value = FieldNames.Contains(key) ? "0" : key == LastUsedGroupField ? "null" : null;
        return value is not null;
    }

    public static void SetGlobalField(string key, string value, ConfigFlags flags)
    {
        Config.Set(key, value, flags);
        if (flags.HasFlag(ConfigFlags.Persistent))
            GlobalSave.SaveToDisk();
    }

    public void SetPersistentStateField(State state, string key, string value)
    {
        Preferences.SetString(GetPreferenceName(state, key), value);
        Preferences.Save();
    }

    /// <returns>An empty text if none was stored.</returns>
    public string GetPersistentStateField(State state, string key) => Preferences.GetString(GetPreferenceName(state, key));

    /// <summary>Finds the player's state. Only the first call in a run of the program does anything.</summary>
    public void Initialize()
    {
        if (m_isInitialized)
            return;
        // Set before the work, so a start that fails is not repeated when the next level calls
        // again.
        m_isInitialized = true;
        FSMLog.IsEnabled = EnableLogging;
        // Must be read before a state is entered, because EnterState overwrites it.
        string savedName = SavedStateName;
        // False and an exception both lead to the next choice. If the selector names the saved
        // state, the first step declines and the second resumes it with its stored fields.
        if (!Try("Error evaluating entry point", () => TryEnterEntryPoint(savedName))
            && !Try($"Error entering saved state {savedName}", () => TryResume(savedName)))
        {
            EnterState(States[0], []);
        }

        // Needs CurrentState, and may already move the player on to another state.
        SetTrigger(FSMTrigger.NewSession);
    }

    /// <summary>Runs the state's actions and takes at most one way out of it.</summary>
    public void SetTrigger(FSMTrigger trigger)
    {
        // The local keeps the state being left, although TryTake changes CurrentState; actions,
        // saving and analytics below all refer to it.
        if (CurrentState is not { } state)
        {
            FSMLog.Error("Current state is null, ignoring trigger");
            return;
        }

        if (FSMLog.IsEnabled)
            Try("Error logging global fields", () => LogTrigger(trigger));
        // Actions come before transitions, whose conditions thus see the changed values. Each has
        // its own Try, so one failure doesn't stop the rest.
        foreach (StateAction action in state.Actions)
        {
            if ((action.Trigger & trigger) != 0)
                Try($"Error executing action {action}", () => TryExecute(action, state));
        }

        // Must precede the transitions: entering another state replaces m_context, and this
        // state's values would be gone.
        Try($"Error saving persistent fields for state {state.Name}", () => SavePersistentFields(state));
        foreach (Transition transition in state.Transitions)
        {
            // List order is priority. A transition that throws counts as not taken and the next is
            // tried; after one is taken, the new state's own actions wait for the next trigger.
            if (Try($"Error evaluating transition {transition.Id}", () => TryTake(transition, state, trigger)))
                return;
        }
    }

    /// <inheritdoc cref="State.GetConfigGroup"/>
    public DifficultyConfigGroup? GetConfigGroup() => CurrentState?.GetConfigGroup(m_context);

    public void SendEntryPointAnalytics(EntryPoint entry) =>
        NorbelAnalytics.SendEvent(new DynamicDifficultyTransitionAnalyticsEvent("entry", entry.State.Name, "entry", "entry", m_context), save: true);

    /// <summary>
    /// Expects the target to be entered already, as m_context supplies its values. The trigger sent
    /// is the one set on the transition, not the one received.
    /// </summary>
    public void SendTransitionAnalytics(State from, Transition transition)
    {
        string trigger = transition.Trigger.ToString().ToLowerInvariant();
        NorbelAnalytics.SendEvent(
            new DynamicDifficultyTransitionAnalyticsEvent(from.Name, transition.TargetState.Name, transition.Id, trigger, m_context),
            save: true);
    }

    /// <summary>
    /// The lambda returns a value, which binds the call to the Func overload instead of back to
    /// this one.
    /// </summary>
    private static void Try(string failure, Action step) => Try(failure, () =>
    {
        step();
        return true;
    });

    /// <summary>
    /// An exception is logged and reads as "not done", but whatever the step changed before it
    /// threw stays changed.
    /// </summary>
    private static bool Try(string failure, Func<bool> step)
    {
        try
        {
            return step();
        }
        catch (Exception exception)
        {
            FSMLog.Exception(failure, exception);
            return false;
        }
    }

    private bool TryEnterEntryPoint(string savedName)
    {
        // Empty, as no state is entered yet: the selector's conditions can see game-wide values
        // alone.
        Context context = new();
        // Whoever is in that state already goes on with it.
        if (EntryPointSelector?.Evaluate(context) is not { } entry || entry.State.Name == savedName)
            return false;
        FSMLog.Log($"FSM {Name} entering state {entry.State.Name}");
        FSMLog.Trace(() => $"EntryPoint condition:{EntryPointSelector.Describe(context)}");
        EnterState(entry.State, entry.Payload);
        SendEntryPointAnalytics(entry);
        return true;
    }

    private bool TryResume(string savedName)
    {
        if (savedName.Length == 0)
        {
            FSMLog.Log($"No saved state found for FSM {Name}. Using default state: {States[0].Name}");
            return false;
        }

        if (States.Find(state => state.Name == savedName) is not { } saved)
        {
            FSMLog.Error($"State {savedName} not found in FSM {Name}. Using default state: {States[0].Name}");
            return false;
        }

        // Read first because EnterState sets the counter to 1. A saved 4 becomes 1 on entering and
        // then 5 for this run.
        int sessions = StateSessions;
        EnterState(saved, LoadPersistentFields(saved));
        StateSessions = sessions + 1;
        return true;
    }

    private bool TryExecute(StateAction action, State state)
    {
        // An unmet condition is no failure: the action is skipped, and LogCondition merely decides
        // whether that is logged.
        if (action.Condition.Evaluate(m_context))
        {
            action.Execute(state, m_context);
            FSMLog.Log($"Action {action} executed");
            return true;
        }

        if (action.LogCondition)
        {
            FSMLog.Error("Action condition failed:");
            FSMLog.LogCondition(action.Condition, m_context);
        }

        return false;
    }

    private bool TryTake(Transition transition, State state, FSMTrigger trigger)
    {
        if (!transition.Evaluate(m_context, trigger))
            return false;
        FSMLog.Log($"Transition {transition.Id} from {state.Name} to {transition.TargetState.Name} triggered by {trigger}");
        FSMLog.LogCondition(transition.Condition, m_context);
        EnterState(transition.TargetState, transition.Payload);
        // Stores the values that the new state starts with, so that a restart doesn't bring back
        // those of an earlier visit.
        SavePersistentFields(transition.TargetState);
        SendTransitionAnalytics(state, transition);
        return true;
    }

    private void EnterState(State state, IEnumerable<PayloadData> payload)
    {
        // Checked before anything changes, so a foreign state leaves the current state, its
        // context and the saved name as they were.
        if (!States.Contains(state))
            throw FSMLog.Failure($"State {state.Name} is not part of the FSM {Name}");
        m_context = state.CreateContext(payload);
        CurrentState = state;
        StateSessions = 1;
        SetGlobalField(ConfigName, state.Name, ConfigFlags.Default);
    }

    private void SavePersistentFields(State state)
    {
        // The context must be that of the given state, so callers save before leaving a state or
        // after entering one.
        foreach (StateField field in state.Fields.Where(field => field.Persistent))
            SetPersistentStateField(state, field.Name, m_context.GetValue(field.Name));
    }

    /// <summary>
    /// Fields without a stored value are left out, as reading them would give an empty text instead
    /// of their absence.
    /// </summary>
    private PayloadData[] LoadPersistentFields(State state) =>
    [
        .. state.Fields.Where(field => field.Persistent && Preferences.HasKey(GetPreferenceName(state, field.Name)))
            .Select(field => new PayloadData(field.Name, field.Restore(GetPersistentStateField(state, field.Name)))),
    ];

    /// <summary>
    /// Id "main", state "Easy" and key "wins" give "fsm_main_Easy_wins"; renaming a state or field
    /// therefore abandons its stored values.
    /// </summary>
    private string GetPreferenceName(State state, string key) => $"{ConfigName}_{state.Name}_{key}";

    private void LogTrigger(FSMTrigger trigger)
    {
        FSMLog.Log($"{Name} received trigger {trigger}");
        StringBuilder text = new("-----------Global Fields:");
        foreach (string key in FieldNames)
            text.Append($"\n{key}: {(TryGetGlobalField(key, out string? value) ? value : "not found")}");
        text.Append("\n-----------Context Fields:");
        foreach ((string key, string value) in m_context.Variables)
            text.Append($"\n{key}: {value}");
        FSMLog.Log(text.ToString());
    }
}
