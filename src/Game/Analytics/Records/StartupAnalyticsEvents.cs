/*
 * Defines two startup records, one for the first screen and one for a changed build. Only the
 * second has parameters, which its static table reads from the fields.
 */
namespace Tallbrook.Analytics;

/// <summary>The first screen is there.</summary>
public sealed class ScenesLoadedAnalyticsEvent : AnalyticsEvent<ScenesLoadedAnalyticsEvent>
{
    public override string event_name => "scenes_loaded";
}

/// <summary>Another build runs than the last time.</summary>
public sealed class ApplicationUpdateEvent : AnalyticsEvent<ApplicationUpdateEvent>
{
    private static readonly ParameterTable<ApplicationUpdateEvent> s_parameters = new()
    {
        { "old_version", e => e.old_version },
        { "new_version", e => e.new_version },
    };

    /// <summary>
    /// Both versions are null until the sender sets them, as the record doesn't look them up
    /// itself.
    /// </summary>
    public string? old_version;
    public string? new_version;

    public override string event_name => "app_version_update";

    public override int AndroidDispatchChannel => 67;

    protected override ParameterTable<ApplicationUpdateEvent> Parameters => s_parameters;
}
