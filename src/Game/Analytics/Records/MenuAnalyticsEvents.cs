/*
 * Defines the events for opening, closing and cancelling menus, the shop and the play prompt.
 * Those with data declare public fields and list them through OwnFields; the others consist of a
 * name and what the base class supplies. All but the play click turn SendToThirdParty off.
 */
namespace Tallbrook.Analytics;

public sealed class LevelMenuOpenAnalyticsEvent : AnalyticsEvent<LevelMenuOpenAnalyticsEvent>
{
    /// <summary>
    /// Set by the sender after construction; if it is left null, the parameter is written as
    /// "_null_".
    /// </summary>
    public string? game_guid;

    public override string event_name => "level_menu_open";

    public override bool SendToThirdParty => false;

    protected override ParameterTable<LevelMenuOpenAnalyticsEvent> Parameters => ParameterTable<LevelMenuOpenAnalyticsEvent>.OwnFields;
}

public sealed class LevelMenuCloseAnalyticsEvent : AnalyticsEvent<LevelMenuCloseAnalyticsEvent>
{
    /// <summary>
    /// Shares its key with the open event, so both records can be matched by this value.
    /// </summary>
    public string? game_guid;

    public override string event_name => "level_menu_close";

    public override bool SendToThirdParty => false;

    protected override ParameterTable<LevelMenuCloseAnalyticsEvent> Parameters => ParameterTable<LevelMenuCloseAnalyticsEvent>.OwnFields;
}

/// <summary>
/// Leaves SendToThirdParty as the base class has it, unlike the other events here.
/// </summary>
public sealed class PlayClickAnalyticsEvent : AnalyticsEvent<PlayClickAnalyticsEvent>
{
    public override string event_name => "play_click";
}

public sealed class PlayCancelAnalyticsEvent : AnalyticsEvent<PlayCancelAnalyticsEvent>
{
    public override string event_name => "play_cancel";

    public override bool SendToThirdParty => false;
}

public sealed class OutOfLivesOpenAnalyticsEvent : AnalyticsEvent<OutOfLivesOpenAnalyticsEvent>
{
    public override string event_name => "out_of_lives_open";

    public override bool SendToThirdParty => false;
}

public sealed class OutOfLivesCancelAnalyticsEvent : AnalyticsEvent<OutOfLivesCancelAnalyticsEvent>
{
    public override string event_name => "out_of_lives_cancel";

    public override bool SendToThirdParty => false;
}

public sealed class SettingsOpenAnalyticsEvent : AnalyticsEvent<SettingsOpenAnalyticsEvent>
{
    public override string event_name => "settings_open";

    public override bool SendToThirdParty => false;
}

public sealed class TeamsOpenAnalyticsEvent : AnalyticsEvent<TeamsOpenAnalyticsEvent>
{
    public override string event_name => "teams_open";

    public override bool SendToThirdParty => false;
}

public sealed class ShopOpenAnalyticsEvent : AnalyticsEvent<ShopOpenAnalyticsEvent>
{
    /// <summary>
    /// Order and names of these fields are those of the parameters, so moving or renaming one
    /// changes the record.
    /// </summary>
    public string? trigger;
    public string? shop_session_id;
    /// <summary>
    /// Goes out as a whole number, also when it is 0. A field added here must be an int, long,
    /// float or string, because OwnFields casts anything else to string, which fails for a bool.
    /// </summary>
    public int inventory_booster;

    public override string event_name => "shop_open";

    public override bool SendToThirdParty => false;

    protected override ParameterTable<ShopOpenAnalyticsEvent> Parameters => ParameterTable<ShopOpenAnalyticsEvent>.OwnFields;
}
