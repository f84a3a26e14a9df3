/*
 * Defines the records that tell how signing in went: a first attempt, a lost save or a new user.
 * The first two carry no parameters of their own here, so their name and channel are all they add.
 * The new user's record also describes the region and the graphics hardware through a table of its
 * own.
 */
namespace Tallbrook.Analytics;

/// <summary>Nobody was signed in, so the game asks the backend for a user.</summary>
public sealed class FirstLoginAttemptAnalyticsEvent : AnalyticsEvent<FirstLoginAttemptAnalyticsEvent>
{
    public override string event_name => "first_login";

    public override int AndroidDispatchChannel => 65;
}

/// <summary>The backend knows the player, but his save doesn't.</summary>
public sealed class AppResetAnalyticsEvent : AnalyticsEvent<AppResetAnalyticsEvent>
{
    public override string event_name => "app_reset";

    public override int AndroidDispatchChannel => 66;
}

public sealed class NewUserAnalyticsEvent : AnalyticsEvent<NewUserAnalyticsEvent>
{
    /// <summary>
    /// Maps each written name to its field. The table is static and takes the record as an
    /// argument, so it holds no values itself.
    /// </summary>
    private static readonly ParameterTable<NewUserAnalyticsEvent> s_parameters = new()
    {
        { "region", e => e.region },
        { "region_name", e => e.region_name },
        { "timezone", e => e.timezone },
        { "gpu_name", e => e.gpu_name },
        { "gpu_vendor", e => e.gpu_vendor },
        { "gpu_type", e => e.gpu_type },
        { "gpu_version", e => e.gpu_version },
        { "max_texture_size", e => e.max_texture_size },
    };

    /// <summary>
    /// The region and time zone stay NULL_STR until the creator fills them in.
    /// </summary>
    public string region = NorbelAnalytics.NULL_STR;
    public string region_name = NorbelAnalytics.NULL_STR;
    public string timezone = NorbelAnalytics.NULL_STR;
    /// <summary>
    /// The graphics values are copied from the device while the record is constructed, so the
    /// creator needn't set them.
    /// </summary>
    public string gpu_name = CommonAnalyticsValues.GPUName;
    public string gpu_vendor = CommonAnalyticsValues.GPUVendor;
    public string gpu_type = CommonAnalyticsValues.GPUType;
    public string gpu_version = CommonAnalyticsValues.GPUVersion;
    public int max_texture_size = CommonAnalyticsValues.MaxTextureSize;

    public override string event_name => "new_user";

    public override int AndroidDispatchChannel => 66;

    protected override ParameterTable<NewUserAnalyticsEvent> Parameters => s_parameters;
}
