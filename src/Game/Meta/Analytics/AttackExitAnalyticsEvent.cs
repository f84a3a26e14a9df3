/*
 * Gathers the figures of one attack_exit event: streak length, bombs and the summed rewards of
 * each listed kind. The creator sets attack_streak_length and user_bombs directly and passes each
 * reward to AddReward, which adds its amount to the matching field. The static table pairs column
 * names with readers, and Parameters hands it to the base class.
 */
using Tallbrook.Analytics;
using Tallbrook.Economy;

namespace Tallbrook.Meta;

public sealed class AttackExitAnalyticsEvent : AnalyticsEvent<AttackExitAnalyticsEvent>
{
    /// <summary>
    /// One table serves all instances, since the readers capture nothing and get the event as their
    /// argument. A further reward column needs a field, a row here and an arm in AddReward.
    /// </summary>
    private static readonly ParameterTable<AttackExitAnalyticsEvent> s_parameters = new()
    {
        { "attack_streak_length", e => e.attack_streak_length },
        { "user_bombs", e => e.user_bombs },
        { "reward_gold", e => e.reward_gold },
        { "reward_money", e => e.reward_money },
        { "reward_unlimitedlives", e => e.reward_unlimitedlives },
        { "reward_rocket", e => e.reward_rocket },
        { "reward_tnt", e => e.reward_tnt },
        { "reward_disco", e => e.reward_disco },
        { "reward_hammer", e => e.reward_hammer },
        { "reward_locomotive", e => e.reward_locomotive },
        { "reward_hydrant", e => e.reward_hydrant },
        { "reward_cauldron", e => e.reward_cauldron },
        { "reward_zeppelin", e => e.reward_zeppelin },
    };

    public int attack_streak_length;
    public int user_bombs;
    /// <summary>
    /// A running total from 0: Gold rewards of 500 and then 200 leave 700 here.
    /// </summary>
    public int reward_gold;
    /// <summary>
    /// Summed from RewardType.Ticket, despite the different name.
    /// </summary>
    public int reward_money;
    public int reward_unlimitedlives;
    public int reward_rocket;
    public int reward_tnt;
    /// <summary>
    /// Summed from RewardType.Lightball.
    /// </summary>
    public int reward_disco;
    public int reward_hammer;
    public int reward_locomotive;
    public int reward_hydrant;
    public int reward_cauldron;
    public int reward_zeppelin;

    public override string event_name => "attack_exit";

    public override bool HighPriority => true;

    protected override ParameterTable<AttackExitAnalyticsEvent> Parameters => s_parameters;

    /// <summary>Kinds without a column are not counted.</summary>
    public void AddReward(RewardType rewardType, int amount) => _ = rewardType switch
    {
        RewardType.Gold => reward_gold += amount,
        RewardType.Ticket => reward_money += amount,
        RewardType.LivesUnlimited => reward_unlimitedlives += amount,
        RewardType.Rocket => reward_rocket += amount,
        RewardType.TNT => reward_tnt += amount,
        RewardType.Lightball => reward_disco += amount,
        RewardType.Hammer => reward_hammer += amount,
        RewardType.Locomotive => reward_locomotive += amount,
        RewardType.Hydrant => reward_hydrant += amount,
        RewardType.Cauldron => reward_cauldron += amount,
        RewardType.Zeplin => reward_zeppelin += amount,
        _ => 0,
    };
}
