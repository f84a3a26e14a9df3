using Tallbrook.Analytics;

namespace Tallbrook.App.Admin;

public sealed class AdminModeStateAnalyticsEvent : AnalyticsEvent<AdminModeStateAnalyticsEvent>
{
    private static readonly ParameterTable<AdminModeStateAnalyticsEvent> s_parameters = new() { { "enabled", e => e.enabled } };

    public int enabled;

    public override string event_name => "admin_mode";

    protected override ParameterTable<AdminModeStateAnalyticsEvent> Parameters => s_parameters;
}
