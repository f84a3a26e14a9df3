/*
 * Holds the country, region and city found for the player's address and moves them between JSON,
 * the preferences and Config. Data enters through ReadFrom, either directly or by way of
 * TryLoadFromCache. SaveToCache stores it for later, and WriteToConfig publishes it, but only if
 * the status is valid.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Nodes;
using JetBrains.Annotations;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Where the player's network address is said to be.</summary>
public sealed class IPAnalysisData
{
    public const string IPAnalysisDataJsonPrefsKey = "ip_analysis_data_json";
    public const string IPDataValid = "ip_data_valid";
    public const string IPCountryKey = "ip_country";
    public const string IPRegionKey = "ip_region";
    public const string IPCityKey = "ip_city";

    private const string ValidStatus = "valid";

    public string status = NorbelAnalytics.NULL_STR;
    public string countryCode = NorbelAnalytics.NULL_STR;
    public string region = NorbelAnalytics.NULL_STR;
    public string city = NorbelAnalytics.NULL_STR;

    /// <summary>
    /// Counts as valid though its places are still NULL_STR. Each read gives a new object, so
    /// changing one doesn't affect another.
    /// </summary>
    [PublicAPI]
    public static IPAnalysisData Empty => new() { status = ValidStatus };

    [PublicAPI]
    [SuppressMessage("Style", "IDE1006", Justification = "Named like the fields.")]
    public string country => countryCode;

    /// <summary>
    /// The comparison is exact, so "Valid" would not pass.
    /// </summary>
    public bool IsValid => status == ValidStatus;

    private static Preferences Preferences => EngineHost.Current.Platform.Preferences;

    /// <summary>Leaves the value alone if the member is missing or no text.</summary>
    public static void Read(string json, JsonObject parsed, string key, ref string value)
    {
        try
        {
            // A missing member and a JSON null both give null here and keep the old value. A
            // number or an object makes GetValue throw, which is logged and keeps it too.
            value = parsed[key]?.GetValue<string>() ?? value;
        }
        catch (InvalidOperationException exception)
        {
            Log.Exception(new FormatException($"Failed to read {key} from ip analysis data: {json}", exception));
        }
    }

    public void ReadFrom(string json, JsonObject parsed)
    {
        // The field names double as JSON names, here and in SaveToCache. Renaming a field would
        // make caches saved earlier unreadable for it.
        Read(json, parsed, nameof(status), ref status);
        Read(json, parsed, nameof(countryCode), ref countryCode);
        Read(json, parsed, nameof(region), ref region);
        Read(json, parsed, nameof(city), ref city);
    }

    [PublicAPI]
    public bool TryLoadFromCache()
    {
        string json = Preferences.GetString(IPAnalysisDataJsonPrefsKey);
        // Nothing has been cached yet, which is no error and isn't logged.
        if (json.Length == 0)
            return false;
        try
        {
            // JSON that is well formed but no object, such as an array, is made to fail like
            // malformed text, so one catch handles both.
            ReadFrom(json, JsonNode.Parse(json) as JsonObject ?? throw new JsonException("An object is expected."));
        }
        catch (JsonException exception)
        {
            Log.Exception(new FormatException("Failed to load ip analysis data from cache", exception));
            return false;
        }

        // Set after reading, so loaded data counts as valid whatever status was stored with it.
        status = ValidStatus;
        Log.Message($"Loaded ip analysis data from cache: {json}\ncountryCode: {countryCode}\nregion: {region}\ncity: {city}");
        return true;
    }

    [PublicAPI]
    public void SaveToCache()
    {
        Preferences.SetString(IPAnalysisDataJsonPrefsKey, JsonSerializer.Serialize(new { status, countryCode, region, city }));
        Preferences.Save();
    }

    [PublicAPI]
    public void WriteToConfig()
    {
        if (!IsValid)
            return;
        Config.Set(IPDataValid, true);
        foreach ((string key, string value) in new[] { (IPCountryKey, countryCode), (IPRegionKey, region), (IPCityKey, city) })
        {
            // A blank value never replaces one that exists, but it is written if the key is
            // absent. With ip_city at "Oslo" and a blank city, "Oslo" stays, and afterwards all
            // three keys exist.
            if (!string.IsNullOrWhiteSpace(value) || !Config.Exists(key))
                Config.Set(key, value);
        }
    }
}
