/*
 * Defines the events for live ops, the world race and the captains' league, with a helper that
 * creates and sends three of them. Their parameters come from ParameterTable's OwnFields, which
 * reads the public fields by reflection, so a field's name is its key in the record.
 */
namespace Tallbrook.Analytics;

public sealed class LiveOpsEventStartedAnalyticsEvent(string? liveopsEventName) : AnalyticsEvent<LiveOpsEventStartedAnalyticsEvent>
{
    /// <summary>
    /// Renaming this field renames the key. A null name is written as "_null_".
    /// </summary>
    public string? liveops_name = liveopsEventName;

    public override string event_name => "live_ops_event_started";

    public override bool HighPriority => true;

    protected override ParameterTable<LiveOpsEventStartedAnalyticsEvent> Parameters => ParameterTable<LiveOpsEventStartedAnalyticsEvent>.OwnFields;
}

public sealed class LiveOpsEventEndAnalyticsEvent(string? liveopsEventName) : AnalyticsEvent<LiveOpsEventEndAnalyticsEvent>
{
    /// <summary>
    /// Has the same key as in the started event, so the two differ in event_name only.
    /// </summary>
    public string? liveops_name = liveopsEventName;

    public override string event_name => "live_ops_event_ended";

    public override bool HighPriority => true;

    protected override ParameterTable<LiveOpsEventEndAnalyticsEvent> Parameters => ParameterTable<LiveOpsEventEndAnalyticsEvent>.OwnFields;
}

public sealed class WorldRaceFinishedAnalyticsEvent(int rank, int score) : AnalyticsEvent<WorldRaceFinishedAnalyticsEvent>
{
    /// <summary>
    /// Rank 3 and score 120 give int_value 3 under "user_rank", then 120 under "user_score", in the
    /// order of declaration.
    /// </summary>
    public int user_rank = rank;
    public int user_score = score;

    public override string event_name => "world_race_finished";

    public override bool HighPriority => true;

    protected override ParameterTable<WorldRaceFinishedAnalyticsEvent> Parameters => ParameterTable<WorldRaceFinishedAnalyticsEvent>.OwnFields;
}

public sealed class CaptainsLeagueStartedAnalyticsEvent : AnalyticsEvent<CaptainsLeagueStartedAnalyticsEvent>
{
    public override string event_name => "captains_league_started";

    public override bool HighPriority => true;

    /// <summary>
    /// The class declares no fields, so this table is empty and adds no parameters.
    /// </summary>
    protected override ParameterTable<CaptainsLeagueStartedAnalyticsEvent> Parameters => ParameterTable<CaptainsLeagueStartedAnalyticsEvent>.OwnFields;
}

/// <summary>
/// Sends with save on, so the current level number is also stored under a key made of "_ar_", the
/// event's name and its record suffix. Sending an event with the same name and suffix again
/// overwrites that level.
/// </summary>
public static class LiveOpsAnalyticsEventHelper
{
    public static void SendLiveOpsEventStarted(string liveopsEventName) =>
        NorbelAnalytics.SendEvent(new LiveOpsEventStartedAnalyticsEvent(liveopsEventName), save: true);

    public static void SendLiveOpsEventEnded(string liveopsEventName) =>
        NorbelAnalytics.SendEvent(new LiveOpsEventEndAnalyticsEvent(liveopsEventName), save: true);

    public static void SendWorldRaceFinished(int rank, int score) => NorbelAnalytics.SendEvent(new WorldRaceFinishedAnalyticsEvent(rank, score), save: true);
}
