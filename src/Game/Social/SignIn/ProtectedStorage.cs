using System.Text.Json;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Social;

/// <summary>Texts that are kept apart from the preferences, in a file that only its owner may read. They aren't encrypted.</summary>
internal static class ProtectedStorage
{
    private static string FilePath => Path.Combine(ApplicationUtility.PersistentDataPath, "protected.json");

    public static string GetString(string key) => Read().GetValueOrDefault(key, "");

    public static void SetString(string key, string value)
    {
        Dictionary<string, string> values = Read();
        values[key] = value;
        FileStreamOptions options = new() { Mode = FileMode.Create, Access = FileAccess.Write };
        // On Windows the user's data folder is closed to others already.
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (FileStream file = new(FilePath + ".new", options))
            JsonSerializer.Serialize(file, values);
        AtomicFile.Move(FilePath + ".new", FilePath);
    }

    private static Dictionary<string, string> Read()
    {
        try
        {
            return File.Exists(FilePath) ? JsonSerializer.Deserialize<Dictionary<string, string>>(PatientFile.ReadAllBytes(FilePath)) ?? [] : [];
        }
        catch (JsonException)
        {
            ConditionalLogging.LogError($"{FilePath} is damaged; what it held is forgotten.");
            return [];
        }
    }
}
