/*
 * Defines the analytics records for the stages of the collecting event: start, step completed,
 * time finished and completed. The generic base adds the event's name and id, then the rows of the
 * subclass's table, then one parameter for each reward, and only then calls the base WriteTo. The
 * same path serves two kinds of output: with MetaWrite set, placeholders replace the values and a
 * fixed range of reward types replaces the real rewards. ZivavavAnalyticsHelper creates the
 * records and supplies the names of the reward parameters.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;
using Tallbrook.Framework.Memory;

namespace Tallbrook.LiveOps;

/// <summary>A stage of the collecting event: its name and id, the stage's own parameters, and one for each reward.</summary>
public abstract class ZivavavAnalyticsEvent<T>(string? eventName, string? eventId) : AnalyticsEvent<T>
    where T : ZivavavAnalyticsEvent<T>
{
    public string? zivavav_event_name = eventName;
    public string? zivavav_event_id = eventId;

    public override bool HighPriority => true;

    /// <summary>The parameters of the stage.</summary>
    protected abstract ParameterTable<T> Own { get; }

    /// <summary>Null for a stage that has nothing to do with rewards.</summary>
    protected virtual IEnumerable<Reward>? Rewards => null;

    public override void WriteTo(JsonWriter writer)
    {
        AddParameter(new EventParameter("zivavav_event_name", MetaWrite ? NorbelAnalytics.NULL_STR : zivavav_event_name));
        AddParameter(new EventParameter("zivavav_event_id", MetaWrite ? NorbelAnalytics.NULL_STR : zivavav_event_id));
        // The cast holds as long as a subclass names itself as T, as the four below do.
        foreach (Func<T, EventParameter> row in Own)
            AddParameter(row((T)this));
        // A real record lists just the rewards it has, so a sample must list the types from Gold
        // to Cauldron to show the reward parameters that can occur. The range goes by the numeric
        // order of the enum, so a type placed outside it is missing from the sample. Where Rewards
        // is null, as for the start, the sample gets no reward parameters either.
        IEnumerable<Reward>? rewards = MetaWrite && Rewards is not null
            ? Enum.GetValues<RewardType>()
                .Where(static type => type is >= RewardType.Gold and <= RewardType.Cauldron)
                .Select(static type => new Reward(type, 0))
            : Rewards;
        foreach (Reward reward in rewards ?? [])
            AddParameter(new EventParameter(ZivavavAnalyticsHelper.MakeRewardId(reward.Type), Number(reward.Amount)));
        base.WriteTo(writer);
    }

    /// <summary>
    /// Missing totals become an empty sequence, not null, because null would make the sample leave
    /// out the reward parameters.
    /// </summary>
    protected static IEnumerable<Reward> ToRewards(Dictionary<RewardType, int>? totals) => totals?.Select(static sum => new Reward(sum.Key, sum.Value)) ?? [];

    /// <summary>The placeholder in a sample for the schema.</summary>
    protected long Number(int value) => MetaWrite ? NorbelAnalytics.NULL_INT : value;
}

public sealed class ZivavavStartAnalyticsEvent(string? eventName, string? eventId, int stepCount, int durationSec)
    : ZivavavAnalyticsEvent<ZivavavStartAnalyticsEvent>(eventName, eventId)
{
    public int step_count = stepCount;
    public int zivavav_duration_sec = durationSec;

    public override string event_name => "zivavav_start";

    /// <summary>
    /// The table is built anew at each access, and its functions get the record passed in as e.
    /// Values go through Number so that a sample shows the placeholder instead.
    /// </summary>
    protected override ParameterTable<ZivavavStartAnalyticsEvent> Own => new()
    {
        { "step_count", e => e.Number(e.step_count) },
        { "zivavav_duration_sec", e => e.Number(e.zivavav_duration_sec) },
    };
}

public sealed class ZivavavStepCompletedAnalyticsEvent(string? eventName, string? eventId, int stepId, string? targetName, int targetCount, Reward[]? rewards)
    : ZivavavAnalyticsEvent<ZivavavStepCompletedAnalyticsEvent>(eventName, eventId)
{
    public int zivavav_step_id = stepId;
    public string? target_name = targetName;
    public int target_count = targetCount;
    public Reward[]? rewards = rewards;

    public override string event_name => "zivavav_step_completed";

    /// <summary>
    /// An empty array stands in for null here, which keeps the reward parameters in the sample.
    /// </summary>
    protected override IEnumerable<Reward> Rewards => rewards ?? [];

    /// <summary>
    /// The target's name is text and can't go through Number, so it picks its own placeholder.
    /// </summary>
    protected override ParameterTable<ZivavavStepCompletedAnalyticsEvent> Own => new()
    {
        { "zivavav_step_id", e => e.Number(e.zivavav_step_id) },
        { "target_name", e => e.MetaWrite ? NorbelAnalytics.NULL_STR : e.target_name },
        { "target_count", e => e.Number(e.target_count) },
    };
}

/// <summary>
/// The helper passes a lastStepId that is one above stepsCompleted. Time running out in the third
/// step gives 3 and 2, with the rewards of the first two steps as totals.
/// </summary>
public sealed class ZivavavTimeFinishedAnalyticsEvent(
    string? eventName, string? eventId, int lastStepId, int stepsCompleted, Dictionary<RewardType, int>? totalRewards)
    : ZivavavAnalyticsEvent<ZivavavTimeFinishedAnalyticsEvent>(eventName, eventId)
{
    public int last_step_id = lastStepId;
    public int steps_completed = stepsCompleted;
    public Dictionary<RewardType, int>? total_rewards = totalRewards;

    public override string event_name => "zivavav_time_finished";

    protected override IEnumerable<Reward> Rewards => ToRewards(total_rewards);

    protected override ParameterTable<ZivavavTimeFinishedAnalyticsEvent> Own => new()
    {
        { "last_step_id", e => e.Number(e.last_step_id) },
        { "steps_completed", e => e.Number(e.steps_completed) },
    };
}

public sealed class ZivavavCompletedAnalyticsEvent(string? eventName, string? eventId, int stepsCompleted, Dictionary<RewardType, int>? totalRewards)
    : ZivavavAnalyticsEvent<ZivavavCompletedAnalyticsEvent>(eventName, eventId)
{
    public int steps_completed = stepsCompleted;
    public Dictionary<RewardType, int>? total_rewards = totalRewards;

    public override string event_name => "zivavav_completed";

    protected override IEnumerable<Reward> Rewards => ToRewards(total_rewards);

    protected override ParameterTable<ZivavavCompletedAnalyticsEvent> Own => new() { { "steps_completed", e => e.Number(e.steps_completed) } };
}
