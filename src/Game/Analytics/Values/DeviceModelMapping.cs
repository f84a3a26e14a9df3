/*
 * Translates hardware identifiers into sales names by a fixed table. CommonAnalyticsValues uses it
 * for DeviceModel and keeps the raw identifier when the lookup fails.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tallbrook.Analytics;

/// <summary>The names under which devices are sold, for those that report only a hardware identifier.</summary>
public static class DeviceModelMapping
{
    /// <summary>
    /// Ordinal comparison makes the match exact, including case and comma. Several identifiers may
    /// share a name, as iPad13,4 to iPad13,7 do, so a name can't be turned back into one
    /// identifier.
    /// </summary>
    private static readonly Dictionary<string, string> s_names = new(StringComparer.Ordinal)
    {
        ["i386"] = "iPhone Simulator",
        ["x86_64"] = "iPhone Simulator",
        ["arm64"] = "iPhone Simulator",
        ["iPhone1,1"] = "iPhone",
        ["iPhone10,3"] = "iPhone X Global",
        ["iPhone12,1"] = "iPhone 11",
        ["iPhone13,2"] = "iPhone 12",
        ["iPhone14,5"] = "iPhone 13",
        ["iPhone14,6"] = "iPhone SE 3rd Gen",
        ["iPhone14,7"] = "iPhone 14",
        ["iPhone15,2"] = "iPhone 14 Pro",
        ["iPhone15,3"] = "iPhone 14 Pro Max",
        ["iPod9,1"] = "7th Gen iPod",
        ["iPad13,4"] = "iPad Pro 11 inch 5th Gen",
        ["iPad13,5"] = "iPad Pro 11 inch 5th Gen",
        ["iPad13,6"] = "iPad Pro 11 inch 5th Gen",
        ["iPad13,7"] = "iPad Pro 11 inch 5th Gen",
        ["Watch6,18"] = "Apple Watch Ultra",
    };

    /// <summary>
    /// Returns false and a null name for unknown models. A null model name makes the dictionary
    /// throw.
    /// </summary>
    public static bool TryGetPrettyName(string modelName, [NotNullWhen(true)] out string? prettyName) =>
        s_names.TryGetValue(modelName, out prettyName);
}
