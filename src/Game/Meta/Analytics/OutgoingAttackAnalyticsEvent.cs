/*
 * Describes one attack by the player: its target, outcome, stake and rewards. The creator fills
 * the public fields, whose columns are fixed in the static table, and calls SetRewardAmount for
 * rewards that need numbered columns. Both ways add to the same event instance.
 */
using Tallbrook.Analytics;

namespace Tallbrook.Meta;

public sealed class OutgoingAttackAnalyticsEvent : AnalyticsEvent<OutgoingAttackAnalyticsEvent>
{
    private static readonly ParameterTable<OutgoingAttackAnalyticsEvent> s_parameters = new()
    {
        { "success", e => e.success },
        { "has_shield", e => e.has_shield },
        { "defender_user_name", e => e.defender_user_name },
        { "meta_name", e => e.meta_name },
        { "meta_id", e => e.meta_id },
        { "attacked_building_name", e => e.attacked_building_name },
        { "attacked_building_id", e => e.attacked_building_id },
        { "selected_multiplier", e => e.selected_multiplier },
        { "attack_streak_length", e => e.attack_streak_length },
        { "user_bombs", e => e.user_bombs },
        { "defender_shield_count", e => e.defender_shield_count },
        { "reward_groups", e => e.reward_groups },
        { "reward_type", e => e.reward_type },
        { "reward_amount", e => e.reward_amount },
        { "reward_chest_details", e => e.reward_chest_details },
        { "revenge_available", e => e.revenge_available },
        { "revenge_selected", e => e.revenge_selected },
    };

    /// <summary>
    /// Flags have no placeholder: left unset, this one, has_shield and the two revenge flags report
    /// false.
    /// </summary>
    public bool success;
    public bool has_shield;
    public string defender_user_name = NorbelAnalytics.NULL_STR;
    public string meta_name = NorbelAnalytics.NULL_STR;
    public string meta_id = NorbelAnalytics.NULL_STR;
    public string attacked_building_name = NorbelAnalytics.NULL_STR;
    public string attacked_building_id = NorbelAnalytics.NULL_STR;
    /// <summary>
    /// Numbers here start at the placeholder rather than 0, so a value that was never set differs
    /// from the default of an int.
    /// </summary>
    public int selected_multiplier = NorbelAnalytics.NULL_INT;
    public int attack_streak_length = NorbelAnalytics.NULL_INT;
    public int user_bombs = NorbelAnalytics.NULL_INT;
    public int defender_shield_count = NorbelAnalytics.NULL_INT;
    public string reward_groups = NorbelAnalytics.NULL_STR;
    public int reward_type = NorbelAnalytics.NULL_INT;
    public int reward_amount = NorbelAnalytics.NULL_INT;
    public string reward_chest_details = NorbelAnalytics.NULL_STR;
    public bool revenge_available;
    public bool revenge_selected;

    public override string event_name => "outgoing_attack";

    public override bool HighPriority => true;

    protected override ParameterTable<OutgoingAttackAnalyticsEvent> Parameters => s_parameters;

    /// <summary>
    /// Adds a column whose name is made at run time, which the static table can't hold: index 2
    /// with 50 gives reward_2_amount = 50. It leaves reward_amount untouched, and the index is used
    /// as given, without a range check.
    /// </summary>
    public void SetRewardAmount(int index, int rewardAmount) => AddParameter(new EventParameter($"reward_{index}_amount", rewardAmount));
}
