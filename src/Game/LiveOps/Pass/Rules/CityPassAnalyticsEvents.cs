/*
 * Describes two analytics events of the pass, a completed step or full bank and a collected
 * reward. The first takes its parameters from its own fields; the second builds its table by hand,
 * because the number and names of its parameters depend on the rewards.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;

namespace Tallbrook.LiveOps;

/// <param name="stepId">The index of the completed step, or <see cref="FullBank"/>.</param>
public sealed class CityPassStepAnalyticsEvent(int stepId) : AnalyticsEvent<CityPassStepAnalyticsEvent>
{
    /// <summary>
    /// Travels in step_id beside real indices, so it stays distinct only while a pass has at most
    /// 999 steps, 0 to 998.
    /// </summary>
    public const int FullBank = 999;

    public int step_id = stepId;

    public override string event_name => "city_pass_step_completed";

    public override bool HighPriority => true;

    protected override ParameterTable<CityPassStepAnalyticsEvent> Parameters => ParameterTable<CityPassStepAnalyticsEvent>.OwnFields;
}

public sealed class CityPassStepRewardCollectedAnalyticsEvent(bool isPremium, Reward[]? claimed) : AnalyticsEvent<CityPassStepRewardCollectedAnalyticsEvent>
{
    public byte is_premium = isPremium ? (byte)1 : (byte)0;
    public Reward[]? rewards = claimed;

    public override string event_name => "city_pass_step_reward_collected";

    public override bool HighPriority => true;

    protected override ParameterTable<CityPassStepRewardCollectedAnalyticsEvent> Parameters
    {
        get
        {
            // Null rewards leave this entry alone in the table.
            ParameterTable<CityPassStepRewardCollectedAnalyticsEvent> table = new() { { "is_premium", e => (long)e.is_premium } };
            foreach (Reward reward in rewards ?? [])
                table.Add(ZivavavAnalyticsHelper.MakeRewardId(reward.Type), _ => (long)reward.Amount);
            return table;
        }
    }
}
