/*
 * Defines the records for the start of a session, its regular pings and the openings of the app.
 * The sender creates a record, fills in its public fields and hands it on, and the overridden
 * properties decide its name, priority and dispatch channel. Only the ping opts out of third
 * parties, and only it lists its parameters by hand.
 */
namespace Tallbrook.Analytics;

public sealed class SessionStartAnalyticsEvent : RichAnalyticsEvent<SessionStartAnalyticsEvent>
{
    public int onboarding_event;
    public int was_reset;
    public string? prev_session_id;
    /// <summary>
    /// The three counts begin as NULL_INT, so a count nobody filled in can be told from a real 0.
    /// </summary>
    public int plb_0_count = NorbelAnalytics.NULL_INT;
    public int plb_1_count = NorbelAnalytics.NULL_INT;
    public int plb_2_count = NorbelAnalytics.NULL_INT;

    public override string event_name => "session_start";

    public override bool HighPriority => true;

    public override int AndroidDispatchChannel => AndroidEventDispatcher.CustomChannel1;

    protected override ParameterTable<SessionStartAnalyticsEvent> Parameters => ParameterTable<SessionStartAnalyticsEvent>.OwnFields;

    /// <summary>
    /// Third parties get this name, while event_name stays "session_start".
    /// </summary>
    public override string ThirdPartyEventName => "session_start_norbel";
}

/// <summary>The game still runs.</summary>
public sealed class SessionPingAnalyticsEvent : AnalyticsEvent<SessionPingAnalyticsEvent>
{
    /// <summary>
    /// One table serves all pings. Each entry reads its field when it is called, so values set
    /// after construction still count. A new field needs an entry here as well.
    /// </summary>
    private static readonly ParameterTable<SessionPingAnalyticsEvent> s_parameters = new()
    {
        { "levels_completed", e => e.levels_completed }, { "meta_tasks_completed", e => e.meta_tasks_completed },
        { "duration_in_meta", e => e.duration_in_meta }, { "duration_in_level", e => e.duration_in_level },
        { "duration_in_store", e => e.duration_in_store }, { "duration", e => e.duration },
    };

    /// <summary>
    /// Starts at -1, so an unset value differs from 0 completed levels.
    /// </summary>
    public int levels_completed = -1;
    public int meta_tasks_completed;
    public int level;
    public int duration_in_meta;
    public int duration_in_level;
    public int duration_in_store;
    /// <summary>
    /// Taken when the record is created, not when it is written. MathF.Round sends halves to the
    /// even number: 12.5 gives 12 and 13.5 gives 14.
    /// </summary>
    public int duration = (int)MathF.Round(CommonAnalyticsValues.CurrentSessionTimeSec);

    public override string event_name => "session_ping";

    public override bool SendToThirdParty => false;

    public override bool HighPriority => true;

    public override int AndroidDispatchChannel => AndroidEventDispatcher.CustomChannel5;

    protected override ParameterTable<SessionPingAnalyticsEvent> Parameters => s_parameters;
}

/// <summary>The player is back after a long time.</summary>
public sealed class AppOpenAnalyticsEvent : RichAnalyticsEvent<AppOpenAnalyticsEvent>
{
    public override string event_name => "norbel_app_open";

    public override bool HighPriority => true;

    public override int AndroidDispatchChannel => 129;
}

public sealed class NorbelFirstOpenAnalyticsEvent : RichAnalyticsEvent<NorbelFirstOpenAnalyticsEvent>
{
    public override string event_name => "norbel_first_open";

    public override bool HighPriority => true;

    public override int AndroidDispatchChannel => 128;
}
