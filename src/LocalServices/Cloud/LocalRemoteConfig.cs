using System.Text.Json;
using System.Text.Json.Nodes;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>Serves the file "remote_config.json", which it makes at the first fetch.</summary>
internal sealed class LocalRemoteConfig(LocalCloud cloud, JsonTree fetched) : IRemoteConfig
{
    private const string FileName = "remote_config.json";

    private bool m_hasComplained;

    public IReadOnlyDictionary<string, string?> AllValues { get; private set; } = new Dictionary<string, string?>();

    private JsonObject FetchedValues => fetched.Find("values") as JsonObject ?? [];

    public Task FetchAsync(TimeSpan cacheExpiration) => cloud.Answer("fetch_config", () =>
    {
        JsonObject values = Read(Path.Combine(cloud.Folder, FileName));
        // The file may be older than the game.
        using (Stream seed = OpenSeed())
        {
            foreach ((string key, JsonNode? shipped) in JsonNode.Parse(seed, null, JsonTree.Lenient)!.AsObject())
                values[key] ??= shipped?.DeepClone();
        }

        // A key that has gone from the file is withdrawn like one that is null there.
        foreach (string gone in FetchedValues.Select(static value => value.Key).Where(key => !values.ContainsKey(key)))
            values[gone] = null;
        if (!JsonNode.DeepEquals(values, fetched.Find("values")))
            fetched.Edit()["values"] = values;
    });

    public Task ActivateAsync() => cloud.Answer("activate_config", () =>
        AllValues = FetchedValues.ToDictionary(static value => value.Key, static value => value.Value.AsText() ?? value.Value?.ToJsonString()));

    private static Stream OpenSeed() => typeof(LocalRemoteConfig).Assembly.GetManifestResourceStream(FileName)!;

    private JsonObject Read(string path)
    {
        // A full disk or the end of the machine may have left an empty file.
        if (new FileInfo(path) is not { Exists: true, Length: > 0 })
        {
            using Stream seed = OpenSeed();
            AtomicFile.Write(path, seed.ReadToEnd(int.MaxValue));
        }

        try
        {
            return JsonNode.Parse(File.ReadAllText(path), null, JsonTree.Lenient) as JsonObject ?? throw new JsonException("An object is expected.");
        }
        catch (JsonException exception)
        {
            // The game retries a failed fetch without a word.
            if (!m_hasComplained)
                Log.ExceptionMainThread(new InvalidDataException($"{path} can't be read: {exception.Message}"));
            m_hasComplained = true;
            throw;
        }
    }
}
