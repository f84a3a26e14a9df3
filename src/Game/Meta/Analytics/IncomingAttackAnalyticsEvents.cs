/*
 * Describes the defender's side of attacks: an attack received, the attack menu opened, a defence
 * reward claimed. The first two are filled through their public fields after construction and read
 * through a static table of columns. The third consists of its name and priority alone.
 */
using Tallbrook.Analytics;

namespace Tallbrook.Meta;

public sealed class IncomingAttackAnalyticsEvent : AnalyticsEvent<IncomingAttackAnalyticsEvent>
{
    private static readonly ParameterTable<IncomingAttackAnalyticsEvent> s_parameters = new()
    {
        { "success", e => e.success },
        { "shield_count", e => e.shield_count },
        { "attacker_user_name", e => e.attacker_user_name },
        { "meta_name", e => e.meta_name },
        { "meta_id", e => e.meta_id },
        { "attacked_building_name", e => e.attacked_building_name },
        { "attacked_building_id", e => e.attacked_building_id },
        { "is_revenge", e => e.is_revenge },
        { "fix_cost", e => e.fix_cost },
        { "money_stolen", e => e.money_stolen },
    };

    public bool success;
    public int shield_count;
    /// <summary>
    /// Text fields start at the shared placeholder, so a detail that the creator can't supply is
    /// still reported as a missing value instead of a null reference.
    /// </summary>
    public string attacker_user_name = NorbelAnalytics.NULL_STR;
    public string meta_name = NorbelAnalytics.NULL_STR;
    public string meta_id = NorbelAnalytics.NULL_STR;
    public string attacked_building_name = NorbelAnalytics.NULL_STR;
    public string attacked_building_id = NorbelAnalytics.NULL_STR;
    public bool is_revenge;
    /// <summary>
    /// Starts at the placeholder for numbers, which keeps an unknown cost apart from the plain 0
    /// that shield_count and money_stolen start with.
    /// </summary>
    public int fix_cost = NorbelAnalytics.NULL_INT;
    public int money_stolen;

    public override string event_name => "incoming_attack";

    public override bool HighPriority => true;

    protected override ParameterTable<IncomingAttackAnalyticsEvent> Parameters => s_parameters;
}

public sealed class AttackMenuOpenAnalyticsEvent : AnalyticsEvent<AttackMenuOpenAnalyticsEvent>
{
    private static readonly ParameterTable<AttackMenuOpenAnalyticsEvent> s_parameters = new()
    {
        { "user_bombs", e => e.user_bombs },
    };

    public int user_bombs;

    public override string event_name => "attack_menu_open";

    public override bool HighPriority => true;

    protected override ParameterTable<AttackMenuOpenAnalyticsEvent> Parameters => s_parameters;
}

/// <summary>
/// Has no fields and doesn't override Parameters, so it adds no columns of its own.
/// </summary>
public sealed class DefenceRewardClaimedAnalyticsEvent : AnalyticsEvent<DefenceRewardClaimedAnalyticsEvent>
{
    public override string event_name => "defence_reward_claimed";

    public override bool HighPriority => true;
}
