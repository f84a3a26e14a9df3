using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Providers;

/// <summary>Which sequence of levels is played, and where its files lie on the device and on the server.</summary>
public static class LevelDatabaseUtility
{
    internal const string ActiveManifestKey = "active_level_manifest";
    private const string Extension = ".json";

    /// <summary>Separates the levels that players get from those that are being tried out.</summary>
    public static string Environment => Config.Get<string>("environment") is { } name && IsPlainName(name) ? name : "prod";

    /// <summary>The game's own if the configuration names none, as that of a damaged save may not.</summary>
    public static string ActiveManifestId => Config.Get<string>(ActiveManifestKey) is { Length: > 0 } id ? id : BuiltinDefaultManifestId;

    /// <summary>The sequence that came with this version of the game.</summary>
    public static string BuiltinDefaultManifestId => Variable.Get<StringVariable>("String_ActiveLevelManifestId").DefaultValue;

    public static string GetRelativeManifestsDir(string? environment = null) => GetRelativeDir("manifests", environment);

    public static string GetRelativeManifestPath(string id, string? environment = null) =>
        $"{GetRelativeManifestsDir(environment)}/{id}{Extension}";

    public static string GetRelativeLevelPath(string id, string? environment = null) =>
        $"{GetRelativeDir("levels", environment)}/{id}{Extension}";

    public static string GetRelativeLevelBundlePath(string id, string? environment = null) =>
        $"{GetRelativeDir("levels", environment)}/{id}.bundle";

    /// <summary>Ids may come from the server, and they become names of files. Others than plain ones are logged.</summary>
    internal static bool IsPlainId(string id)
    {
        bool isPlain = IsPlainName(id);
        if (!isPlain)
            EngineLog.Error($"\"{id}\" is no id of a level or manifest");
        return isPlain;
    }

    internal static bool IsPlainName(string? name) => !string.IsNullOrEmpty(name) && name.All(c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_');

    /// <returns>Null if there is no such file, or if it can't be read, which is logged.</returns>
    internal static T? Read<T>(string path, string kind, Func<string, T> parse)
        where T : class
    {
        try
        {
            return File.Exists(path) ? parse(File.ReadAllText(path)) : null;
        }
        catch (Exception exception)
        {
            Log.Exception(new IOException($"Failed to read {kind} at path {path}", exception));
            return null;
        }
    }

    private static string GetRelativeDir(string folder, string? environment) =>
        $"leveldb/v1/{environment ?? Environment}/{folder}";
}
