/*
 * Reports how the player answered a permission request. The constructor turns the answer into
 * public fields, and WriteTo adds them to the JSON after whatever the base class writes.
 */
namespace Tallbrook.Analytics;

public sealed class PermissionResultAnalyticsEvent(string permissionName, bool granted, bool dontAskAgain)
    : AnalyticsEvent<PermissionResultAnalyticsEvent>
{
    public string permission_name = permissionName;
    /// <summary>
    /// The initializer reads the constructor's bool, not this field of the same name, so true is
    /// written as 1 and false as 0.
    /// </summary>
    public int granted = granted ? 1 : 0;
    public int dont_ask_again = dontAskAgain ? 1 : 0;

    public override string event_name => "permission_result";

    public override bool HighPriority => true;

    public override void PrepareForMetaWrite()
    {
        base.PrepareForMetaWrite();
        permission_name = "android.permission.ACCESS_WIFI_STATE";
    }

    public override void WriteTo(JsonWriter writer)
    {
        base.WriteTo(writer);
        writer.WriteKeyValue("permission_name", permission_name);
        writer.WriteKeyValue("granted", granted);
        writer.WriteKeyValue("dont_ask_again", dont_ask_again);
    }
}
