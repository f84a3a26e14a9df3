/*
 * Defines the analytics events that carry what the attribution service reports: app-open
 * attribution, its failures, deep links and conversion data. Each constructor fills public fields,
 * and a static ParameterTable pairs the parameter names with getters that read those fields from
 * the event passed in. PrepareForMetaWrite overwrites the text fields with fixed words, so an
 * instance that has been through it no longer holds its real data. AdjustAttributionAnalyticsEvent
 * also appends extra columns when it is written.
 */
using Tallbrook.Analytics;

namespace Tallbrook.Platform;

public sealed class AFAppOpenAttrAnalyticsEvent(string? attribution) : AnalyticsEvent<AFAppOpenAttrAnalyticsEvent>
{
    /// <summary>
    /// Not readonly, because PrepareForMetaWrite replaces the value.
    /// </summary>
    public string? attribution = attribution;

    /// <summary>
    /// Shared by all instances. The getter reads the field when it is called, so it sees a value
    /// that was changed after construction.
    /// </summary>
    private static readonly ParameterTable<AFAppOpenAttrAnalyticsEvent> s_parameters = new() { { "attribution", e => e.attribution } };

    public override string event_name => "af_app_open_attr";

    public override bool HighPriority => true;

    protected override ParameterTable<AFAppOpenAttrAnalyticsEvent> Parameters => s_parameters;

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        // Becomes the word "attribution", and the payload from the constructor is gone.
        attribution = nameof(attribution);
    }
}

/// <summary>
/// Made when the service reports that app-open attribution failed. Failed conversion data has an
/// event of its own, AFAttributionFailAnalyticsEvent.
/// </summary>
public sealed class AFAppOpenAttributionFailAnalyticsEvent(string? error) : AnalyticsEvent<AFAppOpenAttributionFailAnalyticsEvent>
{
    public string? error = error;

    private static readonly ParameterTable<AFAppOpenAttributionFailAnalyticsEvent> s_parameters = new() { { "error", e => e.error } };

    public override string event_name => "af_app_open_attr_fail";

    public override bool HighPriority => true;

    protected override ParameterTable<AFAppOpenAttributionFailAnalyticsEvent> Parameters => s_parameters;

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        error = nameof(error);
    }
}

/// <summary>
/// Made from OnConversionDataFail. It has the same shape as the app-open failure and is told apart
/// by its event_name.
/// </summary>
public sealed class AFAttributionFailAnalyticsEvent(string? error) : AnalyticsEvent<AFAttributionFailAnalyticsEvent>
{
    public string? error = error;

    private static readonly ParameterTable<AFAttributionFailAnalyticsEvent> s_parameters = new() { { "error", e => e.error } };

    public override string event_name => "af_attr_fail";

    public override bool HighPriority => true;

    protected override ParameterTable<AFAttributionFailAnalyticsEvent> Parameters => s_parameters;

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        error = nameof(error);
    }
}

public sealed class AFDeepLinkAnalyticsEvent(string? status, string? error, string? data) : AnalyticsEvent<AFDeepLinkAnalyticsEvent>
{
    /// <summary>
    /// Status and error hold the names of enum members, put into text by the sender, and data holds
    /// the link's payload, which may be null.
    /// </summary>
    public string? status = status;
    public string? error = error;
    public string? data = data;

    /// <summary>
    /// The keys are literals, so renaming a field doesn't change the parameter name that is sent.
    /// </summary>
    private static readonly ParameterTable<AFDeepLinkAnalyticsEvent> s_parameters = new()
    {
        { "status", e => e.status },
        { "error", e => e.error },
        { "data", e => e.data },
    };

    public override string event_name => "af_deep_link";

    public override bool HighPriority => true;

    protected override ParameterTable<AFDeepLinkAnalyticsEvent> Parameters => s_parameters;

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        status = nameof(status);
        error = nameof(error);
        data = nameof(data);
    }
}

/// <summary>
/// Carries the conversion data as unparsed JSON text. AppsFlyerManager sends it only after checking
/// that the text is a JSON object.
/// </summary>
public sealed class AdjustAttributionAnalyticsEvent(string afConversionData) : AnalyticsEvent<AdjustAttributionAnalyticsEvent>
{
    /// <summary>
    /// Stays false unless the creator sets it, as the constructor takes only the conversion data.
    /// </summary>
    public bool is_poll_result;
    public string af_conversion_data = afConversionData;

    private const string Filler = "af";

    /// <summary>
    /// The getter of att_permission ignores the event and takes a deferred value under the tracking
    /// permission key, so this parameter has no field here.
    /// </summary>
    private static readonly ParameterTable<AdjustAttributionAnalyticsEvent> s_parameters = new()
    {
        { "att_permission", _ => CommonAnalyticsValues.Deferred(SDKManager.TrackingPermissionKey) },
        { "is_poll_result", e => e.is_poll_result },
        { "af_conversion_data", e => e.af_conversion_data },
    };

    public override string event_name => "adjust_attribution";

    public override bool HighPriority => true;

    public override int AndroidDispatchChannel => 71;

    protected override ParameterTable<AdjustAttributionAnalyticsEvent> Parameters => s_parameters;

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        // Here the fixed text differs from the parameter's name, which is "af_conversion_data".
        af_conversion_data = "appsflyer_conversion_data";
    }

    /// <summary>The collector expects the columns of an older record.</summary>
    public override void WriteTo(JsonWriter writer)
    {
        base.WriteTo(writer);
        // These columns aren't in the ParameterTable, so they exist only in the written record,
        // after whatever the base writes. The loop and the two lines at the end make eleven text
        // columns with the same filler.
        foreach (string key in (string[])["adid", "network", "adgroup", "campaign", "creative", "clickLabel", "trackerName", "trackerToken", "costType"])
            writer.WriteKeyValue(key, Filler);
        // Kept out of the loop because this column is written as a number.
        writer.WriteKeyValue("costAmount", 0.0);
        writer.WriteKeyValue("costCurrency", Filler);
        writer.WriteKeyValue("fbInstallReferrer", Filler);
    }
}
