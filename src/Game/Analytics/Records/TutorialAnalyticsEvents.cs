/*
 * Defines the records that follow a tutorial from its start through its steps to its end or to the
 * player's quitting. Each is a plain holder: the sender sets the public fields, and the OwnFields
 * table of the record's own type supplies the parameters. Nothing here links the records or checks
 * their order, so the sender must give matching ids and names.
 */
namespace Tallbrook.Analytics;

public sealed class TutorialStartAnalyticsEvent : AnalyticsEvent<TutorialStartAnalyticsEvent>
{
    /// <summary>
    /// Numbers not set by the sender are 0 and texts are null, so an omitted number looks like a
    /// real 0.
    /// </summary>
    public int onboarding_event;
    public string? tutorial_name;
    public int level;
    public string? tutorial_id;
    public string? game_guid;

    public override string event_name => "tutorial_start";

    public override bool HighPriority => true;

    protected override ParameterTable<TutorialStartAnalyticsEvent> Parameters => ParameterTable<TutorialStartAnalyticsEvent>.OwnFields;
}

public sealed class TutorialStepAnalyticsEvent : AnalyticsEvent<TutorialStepAnalyticsEvent>
{
    public int duration_ms;
    public string? tutorial_name;
    public string? tutorial_step_name;
    public int level;
    /// <summary>
    /// Goes with tutorial_step_name. Nothing keeps the two in agreement, so the sender sets both.
    /// </summary>
    public int step;
    public string? tutorial_id;
    public string? game_guid;
    public int duration;

    public override string event_name => "tutorial_step";

    public override bool HighPriority => true;

    protected override ParameterTable<TutorialStepAnalyticsEvent> Parameters => ParameterTable<TutorialStepAnalyticsEvent>.OwnFields;
}

public sealed class TutorialEndAnalyticsEvent : AnalyticsEvent<TutorialEndAnalyticsEvent>
{
    public int duration_ms;
    public int onboarding_event;
    public string? tutorial_name;
    public int level;
    public int moves_made;
    public int duration;
    /// <summary>
    /// Belongs to a finished tutorial, whereas the record for quitting has last_step instead.
    /// </summary>
    public int step_count;
    public string? tutorial_id;
    public string? game_guid;

    public override string event_name => "tutorial_end";

    public override bool HighPriority => true;

    protected override ParameterTable<TutorialEndAnalyticsEvent> Parameters => ParameterTable<TutorialEndAnalyticsEvent>.OwnFields;
}

public sealed class TutorialQuitAnalyticsEvent : AnalyticsEvent<TutorialQuitAnalyticsEvent>
{
    public int duration_ms;
    public string? tutorial_name;
    public int level;
    public int last_step;
    public string? tutorial_id;
    public string? game_guid;
    public int duration;

    public override string event_name => "tutorial_quit";

    /// <summary>
    /// Unlike its three siblings, this record leaves HighPriority to the base class.
    /// </summary>
    protected override ParameterTable<TutorialQuitAnalyticsEvent> Parameters => ParameterTable<TutorialQuitAnalyticsEvent>.OwnFields;
}
