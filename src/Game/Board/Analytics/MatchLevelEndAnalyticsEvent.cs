/*
 * Collects the figures of one play in public fields that are filled from outside; nothing is
 * calculated or checked here. The fields make up the record, while GetThirdPartyParams picks four
 * of them and turns them into text. BoardJourneyAnalyticsEvent also reads some of them through the
 * observer's LevelEndEvent, so a change to their meaning reaches that record too.
 */
using System.Globalization;
using Tallbrook.Analytics;

namespace Tallbrook.Board.Analytics;

/// <summary>One play of one level. Its fields stand in the order of the record.</summary>
public sealed class MatchLevelEndAnalyticsEvent : AnalyticsEvent<MatchLevelEndAnalyticsEvent>
{
    // Which play of which level
    public string? level_parent_id;
    public string? level_unique_id;
    public string? level_env;
    public string? level_collection;
    public string? remote_version;
    public int is_remote_level;
    /// <summary>
    /// Also stands in the start and journey records, which lets the records of one play be joined.
    /// </summary>
    public string? game_guid;
    public int level;
    public int rand_seed;
    public string? trigger;

    // What it was played with
    public int moves_given;
    public int moves_left;
    /// <summary>
    /// Read by the journey record as well, like moves_given, try_count, obstacle_hit_sum and the
    /// two difficulty names.
    /// </summary>
    public int pre_level_tier;
    public int add_moves_count;
    /// <summary>
    /// Numbered from 1, whereas the start event numbers its plb fields from 0.
    /// </summary>
    public int plb_1_used_count;
    public int plb_2_used_count;
    public int plb_3_used_count;
    public int free_plb_1_used_count;
    public int free_plb_2_used_count;
    public int free_plb_3_used_count;
    /// <summary>
    /// Numbered from 0, whereas the move text of BoardEncoderSystem writes the index plus one.
    /// </summary>
    public int powerup_0_used_count;
    public int powerup_1_used_count;
    public int powerup_2_used_count;
    public int powerup_3_used_count;
    public int powerup_4_used_count;

    // How it ended
    public long duration_ms;
    public long duration_pre_bonus_ms;
    public long duration_idle_ms;
    /// <summary>
    /// A flag kept as a number. Only exactly 1 is passed on as success by GetThirdPartyParams; any
    /// other value becomes 0.
    /// </summary>
    public int success;
    /// <summary>
    /// Held apart from success and read the same way, so the two flags do not exclude each other
    /// here.
    /// </summary>
    public int quit;
    public int app_quit;
    public int ticket_earned;
    public float user_score;
    public float user_score_pre_bonus;
    public int score_stars_earned;

    // The player's matches by shape, then those of cascades
    public int user_3_match;
    public int user_4_match;
    public int user_5_match;
    public int user_L_match;
    public int user_T_match;
    public int user_5_propeller_match;
    public int user_square_match;
    public int user_unknown_match;
    /// <summary>
    /// Not derived from the counts above it. Code that raises one of those must keep this total in
    /// step, and the same goes for the other totals in this class.
    /// </summary>
    public int user_total_match;
    public int auto_3_match;
    public int auto_4_match;
    public int auto_5_match;
    public int auto_L_match;
    public int auto_T_match;
    public int auto_5_propeller_match;
    public int auto_square_match;
    public int auto_unknown_match;
    public int auto_total_match;
    public int total_match;

    // Combos
    public int combo_propeller_bomb;
    public int combo_propeller_rocket;
    public int combo_propeller_lightball;
    public int combo_propeller_propeller;
    public int combo_bomb_rocket;
    public int combo_bomb_lightball;
    public int combo_bomb_bomb;
    public int combo_rocket_lightball;
    public int combo_rocket_rocket;
    public int combo_lightball_lightball;
    public int combo_unknown;
    public int combo_total;

    // Special pieces that matches made
    public int user_created_rocket;
    public int user_created_bomb;
    public int user_created_propeller;
    public int user_created_lightball;
    public int user_created_booster;
    public int auto_created_rocket;
    public int auto_created_bomb;
    public int auto_created_propeller;
    public int auto_created_lightball;
    public int auto_created_booster;
    public int total_created_booster;

    // Special pieces that the player activated, then those that damage triggered
    public int rocket_activated;
    public int bomb_activated;
    public int propeller_activated;
    public int lightball_activated;
    public int unknown_booster_activated;
    public int total_booster_activated;
    public int rocket_triggered;
    public int bomb_triggered;
    public int propeller_triggered;
    public int lightball_triggered;
    public int unknown_booster_triggered;
    public int total_booster_triggered;
    public int total_booster_run;

    // What was hit and collected
    public int obstacle_hit_sum;
    /// <summary>
    /// The board states do not use this field: BoardEncoder takes its figure from the observer's
    /// ObstacleHitLeft.
    /// </summary>
    public int obstacle_hit_left;
    public int blue_item_collected;
    public int green_item_collected;
    public int red_item_collected;
    public int yellow_item_collected;
    public int purple_item_collected;

    // Where the player stood at the start
    public int is_unlimited_lives;
    public int win_streak_stage;
    public int try_count;
    public int replay_after_success;
    public int current_streak;
    public int pity_amount;
    /// <summary>
    /// Three separate flags, as in the start event, though the fields there are called easy_mode,
    /// hard_mode and super_hard_mode.
    /// </summary>
    public int is_easy;
    public int is_hard;
    public int is_super_hard;
    public int attackmeter_points_earned;
    public int is_captains_league;
    public int captains_league_level;

    // Written by the dynamic difficulty
    public string? difficulty_group_name;
    /// <summary>
    /// Stays null until it is written, and the journey record then carries null as well.
    /// </summary>
    public string? difficulty_config_name;
    public string? diff_fsm_state;

    public override string event_name => "match_level_end";

    public override bool HighPriority => true;

    /// <summary>
    /// A different channel from the one that LevelStartAnalyticsEvent uses.
    /// </summary>
    public override int AndroidDispatchChannel => AndroidEventDispatcher.CustomChannel7;

    /// <summary>
    /// The record is taken from the fields, so a new field joins it at the place where it is
    /// declared.
    /// </summary>
    protected override ParameterTable<MatchLevelEndAnalyticsEvent> Parameters => ParameterTable<MatchLevelEndAnalyticsEvent>.OwnFields;

    public override void GetThirdPartyParams(List<KeyValuePair<string, string>> parameters)
    {
        // The main record keeps a null guid as it is; only this text form replaces it with
        // NULL_STR.
        parameters.Add(new("game_guid", game_guid ?? NorbelAnalytics.NULL_STR));
        parameters.Add(new("success", success == 1 ? "1" : "0"));
        parameters.Add(new("quit", quit == 1 ? "1" : "0"));
        // The invariant culture keeps the digits the same whatever the language of the device.
        parameters.Add(new("level", level.ToString(CultureInfo.InvariantCulture)));
    }
}
