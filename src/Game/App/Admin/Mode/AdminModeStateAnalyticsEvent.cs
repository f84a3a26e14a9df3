/*
 * Reports admin mode to analytics as "admin_mode", with an "enabled" parameter that
 * PrepareForMetaWrite sets to 1 and WriteAdditionalParametersTo puts into the JSON.
 */
using Tallbrook.Analytics;

namespace Tallbrook.App.Admin;

public sealed class AdminModeStateAnalyticsEvent : AnalyticsEvent<AdminModeStateAnalyticsEvent>
{
    public int enabled;

    public override string event_name => "admin_mode";

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        enabled = 1;
    }

    protected override void WriteAdditionalParametersTo(JsonWriter writer) => writer.WriteKeyValue("enabled", enabled);
}
