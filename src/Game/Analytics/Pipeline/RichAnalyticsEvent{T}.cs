/*
 * Extends an event with eight texts on the install, device and language. InitializeFixedParameters
 * copies them from CommonAnalyticsValues into the fields, and WriteTo later writes the fields as
 * plain members after those of the base class.
 */
namespace Tallbrook.Analytics;

/// <summary>An event that also tells about the device and the install.</summary>
public abstract class RichAnalyticsEvent<T> : AnalyticsEvent<T>
    where T : RichAnalyticsEvent<T>
{
    /// <summary>
    /// Public fields, so a value can be replaced between initialization and writing. One that is
    /// null is written as "_null_".
    /// </summary>
    public string? installer;
    public string? install_mode;
    public string? install_source;
    public string? os_version;
    public string? device_type;
    public string? device_model;
    public string? culture;
    public string? sys_lang;

    /// <summary>
    /// The keys repeat the field names by hand; a new field needs a line here and one in
    /// InitializeFixedParameters.
    /// </summary>
    public override void WriteTo(JsonWriter writer)
    {
        base.WriteTo(writer);
        writer.WriteKeyValue("installer", installer);
        writer.WriteKeyValue("install_mode", install_mode);
        writer.WriteKeyValue("install_source", install_source);
        writer.WriteKeyValue("os_version", os_version);
        writer.WriteKeyValue("device_type", device_type);
        writer.WriteKeyValue("device_model", device_model);
        writer.WriteKeyValue("culture", culture);
        writer.WriteKeyValue("sys_lang", sys_lang);
    }

    protected override void InitializeFixedParameters()
    {
        base.InitializeFixedParameters();
        installer = CommonAnalyticsValues.Installer;
        install_mode = CommonAnalyticsValues.InstallMode;
        install_source = CommonAnalyticsValues.InstallSource;
        os_version = CommonAnalyticsValues.OSVersion;
        device_type = CommonAnalyticsValues.DeviceType;
        device_model = CommonAnalyticsValues.DeviceModel;
        culture = CommonAnalyticsValues.CultureName;
        sys_lang = CommonAnalyticsValues.SystemLanguage;
        // Added as a parameter and not a field, so WriteTo has no line for it.
        AddParameter(new EventParameter("att_permission", CommonAnalyticsValues.Deferred("app_tracking_permission")));
    }
}
