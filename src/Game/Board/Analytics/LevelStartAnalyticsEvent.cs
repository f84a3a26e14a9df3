/*
 * Describes the start of a play: which level, in which mode and difficulty, and with which
 * boosters. Initialize fills the fields known to its caller and reads the environment from the
 * config; the remaining fields keep 0 or null unless they are set separately. GetThirdPartyParams
 * passes on just the guid and the level, so it belongs after Initialize.
 */
using System.Globalization;
using Tallbrook.Analytics;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

/// <summary>Its fields stand in the order of the record.</summary>
public sealed class LevelStartAnalyticsEvent : AnalyticsEvent<LevelStartAnalyticsEvent>
{
    public string? level_env;
    public string? level_collection;
    public string? remote_version;
    public int is_remote_level;
    public string? level_parent_id;
    public string? level_unique_id;
    public int onboarding_event;
    /// <summary>
    /// The plb numbers run from 0 to 2 in this event but from 1 to 3 in
    /// MatchLevelEndAnalyticsEvent, so take care when comparing the two.
    /// </summary>
    public int plb_0_free;
    public int plb_1_free;
    public int plb_2_free;
    public int replay_after_success;
    public int easy_mode;
    public int hard_mode;
    public int super_hard_mode;
    public int pity_amount;
    public int is_unlimited_lives;
    public int is_captains_league;
    public int captains_league_level;
    public string? difficulty_group_name;
    public string? difficulty_config_name;
    public string? game_guid;
    public string? game_mode;
    public int level;
    public int rand_seed;
    public string? trigger;
    public int plb_0_used;
    public int plb_1_used;
    public int plb_2_used;

    public override string event_name => "level_start";

    public override bool HighPriority => true;

    public override int AndroidDispatchChannel => AndroidEventDispatcher.CustomChannel6;

    /// <summary>
    /// The record follows the fields, so moving or adding one changes what is sent.
    /// </summary>
    protected override ParameterTable<LevelStartAnalyticsEvent> Parameters => ParameterTable<LevelStartAnalyticsEvent>.OwnFields;

    /// <param name="used">For each of the three boosters whether it was chosen and paid for.</param>
    /// <param name="free">And whether it came for nothing.</param>
    public void Initialize(
        string gameGuid, string gameMode, int level, int randSeed, string trigger, ReadOnlySpan<int> used, ReadOnlySpan<int> free,
        LevelDifficulty difficulty, int pityAmount, int isUnlimitedLives)
    {
        level_env = Config.Get<string>("level_environment");
        game_guid = gameGuid;
        game_mode = gameMode;
        this.level = level;
        rand_seed = randSeed;
        this.trigger = trigger;
        // Both spans need at least three entries; a shorter one throws here, with the fields above
        // already set.
        plb_0_used = used[0];
        plb_1_used = used[1];
        plb_2_used = used[2];
        plb_0_free = free[0];
        plb_1_free = free[1];
        plb_2_free = free[2];
        // At most one of the three flags is 1. Hard gives 0, 1, 0, and a difficulty other than
        // these three leaves them all at 0.
        easy_mode = difficulty == LevelDifficulty.Easy ? 1 : 0;
        hard_mode = difficulty == LevelDifficulty.Hard ? 1 : 0;
        super_hard_mode = difficulty == LevelDifficulty.SuperHard ? 1 : 0;
        pity_amount = pityAmount;
        is_unlimited_lives = isUnlimitedLives;
    }

    public override void GetThirdPartyParams(List<KeyValuePair<string, string>> parameters)
    {
        // A missing guid is replaced by NULL_STR, since these parameters are all text.
        parameters.Add(new("game_guid", game_guid ?? NorbelAnalytics.NULL_STR));
        parameters.Add(new("level", level.ToString(CultureInfo.InvariantCulture)));
    }
}
