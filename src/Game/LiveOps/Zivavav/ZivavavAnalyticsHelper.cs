/*
 * Turns a stage of the collecting event into an analytics record and sends it.
 * MainZivavavController calls it when an event starts, when a step is completed, and when the
 * event ends by completion or by time. The start also sends the general live-ops started event,
 * and both endings send the matching ended event under the same name. The reward names made here
 * are also used by the records when they write their parameters.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;

namespace Tallbrook.LiveOps;

/// <summary>Reports the stages of the collecting event. Steps count from 1.</summary>
public static class ZivavavAnalyticsHelper
{
    public static void SendStartEvent(ZivavavEvent definition, TimeSpan duration)
    {
        // The cast drops fractions of a second, so 90.9 seconds are reported as 90.
        Send(new ZivavavStartAnalyticsEvent(NameOf(definition), definition.Id, definition.Steps.Count, (int)duration.TotalSeconds));
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted(NameOf(definition));
    }

    public static void SendStepCompletedEvent(ZivavavEvent definition, ZivavavStep step, string targetName)
    {
        // Steps are records and are compared by value, including StartProgress and the reference
        // to the reward array. The step must therefore come from this definition after Prepare has
        // run. One that isn't found gives -1 and is reported as 0.
        int stepId = definition.Steps.IndexOf(step) + 1;
        Send(new ZivavavStepCompletedAnalyticsEvent(
            NameOf(definition), definition.Id, stepId, targetName, step.TargetAmount, step.Rewards));
    }

    public static void SendCompletedEvent(ZivavavEvent definition)
    {
        int count = definition.Steps.Count;
        Send(new ZivavavCompletedAnalyticsEvent(NameOf(definition), definition.Id, count, GetTotalRewards(definition, count)));
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded(NameOf(definition));
    }

    public static void SendTimeFinishedEvent(ZivavavEvent definition, ZivavavStep currentStep)
    {
        // The index of the open step equals the number of finished ones. At index 2, step 3 is the
        // last, 2 are completed, and the totals cover indexes 0 and 1.
        int finished = definition.Steps.IndexOf(currentStep);
        Send(new ZivavavTimeFinishedAnalyticsEvent(NameOf(definition), definition.Id, finished + 1, finished, GetTotalRewards(definition, finished)));
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded(NameOf(definition));
    }

    /// <summary>The sums of the steps before that index.</summary>
    public static Dictionary<RewardType, int> GetTotalRewards(ZivavavEvent definition, int lastStepIndex) =>
        PendingRewards.Merge(definition.Steps.Take(lastStepIndex).SelectMany(static step => step.Rewards))
            .ToDictionary(static r => r.Type, static r => r.Amount);

    public static string MakeRewardId(RewardType type) => "reward_" + GetRewardTypeString(type);

    /// <summary>
    /// These strings become parameter names, such as "reward_gold". Types without an arm of their
    /// own share the last name, so a new type needs one to be told apart.
    /// </summary>
    public static string GetRewardTypeString(RewardType type) => type switch
    {
        RewardType.Gold => "gold",
        RewardType.Hydrant => "hydrant",
        RewardType.Locomotive => "locomotive",
        RewardType.Hammer => "hammer",
        RewardType.TNT => "tnt",
        RewardType.Rocket => "rocket",
        RewardType.Lightball => "lightball",
        RewardType.LivesUnlimited => "lives_unlimited_sec",
        RewardType.TNTUnlimited => "tnt_unlimited_sec",
        RewardType.RocketUnlimited => "rocket_unlimited_sec",
        RewardType.LightballUnlimited => "lightball_unlimited_sec",
        RewardType.Ticket => "money",
        RewardType.Zeplin => "zeplin",
        RewardType.Cauldron => "cauldron",
        _ => "unknown_reward_type",
    };

    /// <summary>
    /// An event without a name goes by its id, so the name parameter is never empty for a
    /// definition that ParseList has accepted.
    /// </summary>
    private static string NameOf(ZivavavEvent definition) => string.IsNullOrEmpty(definition.Name) ? definition.Id : definition.Name;

    private static void Send(AnalyticsEvent record) => NorbelAnalytics.SendEvent(record, save: true);
}
