using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Model.Providers;
using Tallbrook.Economy;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Knows all levels, those of the game and those downloaded since, and which one comes next.</summary>
public sealed partial class RuntimeLevelDatabase : Service<RuntimeLevelDatabase>
{
    private const string LastKnownDefaultManifestIdKey = "last_known_default_manifest_id";

    /// <summary>Whether levels come from another sequence for now. The three are set together by whoever brings one.</summary>
    public Func<bool> IsCaptainsLeagueActive { get; set; } = static () => false;

    public Func<string> GetCaptainsLeagueManifestId { get; set; } = static () => "";

    /// <summary>Counts from 1.</summary>
    public Func<int> GetCurrentCaptainsLeagueLevel { get; set; } = static () => -1;

    public Manifest? ActiveManifest => TryGetManifest(LevelDatabaseUtility.ActiveManifestId, out Manifest? manifest) ? manifest : null;

    private static int CurrentLevel => UserInventory.Default.CurrentLevelValue;

    /// <summary>The newest copy of the manifest.</summary>
    public bool TryGetManifest(string id, [NotNullWhen(true)] out Manifest? manifest)
    {
        DiskLevelProvider.Instance.TryGetManifest(id, out manifest);
        if (BuiltInLevelProvider.Instance.TryGetManifest(id, out Manifest? builtIn) && !(manifest?.ModifiedTimestamp > builtIn.ModifiedTimestamp))
            manifest = builtIn;
        return manifest is not null;
    }

    /// <summary>The newest copy of the level.</summary>
    public bool TryGetLevel(string id, [NotNullWhen(true)] out LevelV2? level)
    {
        DiskLevelProvider.Instance.TryGetLevel(id, out level);
        if (BuiltInLevelProvider.Instance.TryGetLevel(id, out LevelV2? builtIn) && !(level?.Version > builtIn.Version))
            level = builtIn;
        return level is not null;
    }

    /// <summary>Until the level that a downloaded manifest names has come too, that of the game's own copy is played.</summary>
    /// <param name="index">The level's number less 1.</param>
    public bool TryGetLevel(string manifestId, int index, [NotNullWhen(true)] out LevelV2? level)
    {
        level = null;
        if (!TryGetManifest(manifestId, out Manifest? manifest) || (uint)index >= (uint)manifest.EntryCount)
            return false;
        return TryGetLevel(manifest.Entries[index].LevelId, out level)
            || (BuiltInLevelProvider.Instance.TryGetManifest(manifestId, out manifest) && index < manifest.EntryCount
                && TryGetLevel(manifest.Entries[index].LevelId, out level));
    }

    public bool ManifestExists(string id) => BuiltInLevelProvider.Instance.ManifestExists(id) || DiskLevelProvider.Instance.ManifestExists(id);

    [PublicAPI]
    public bool LevelExists(string id) => BuiltInLevelProvider.Instance.LevelExists(id) || DiskLevelProvider.Instance.LevelExists(id);

    /// <param name="index">The level's number less 1.</param>
    [PublicAPI]
    public bool LevelExists(string manifestId, int index) =>
        TryGetManifest(manifestId, out Manifest? manifest) && (uint)index < (uint)manifest.EntryCount;

    /// <summary>The newest copies of the sequences that came with the game, the one changed last at the end.</summary>
    public List<Manifest> GetManifests()
    {
        List<Manifest> downloaded = DiskLevelProvider.Instance.GetManifests();
        return
        [
            .. BuiltInLevelProvider.Instance.GetManifests()
                .Select(builtIn => downloaded.Find(m => m.Equals(builtIn) && m.ModifiedTimestamp >= builtIn.ModifiedTimestamp) ?? builtIn)
                .OrderBy(m => m.ModifiedTimestamp),
        ];
    }

    /// <summary>The level that the player plays next, or null past the last one.</summary>
    public LevelV2? GetNextLevel()
    {
        if (IsCaptainsLeagueActive() && GetCaptainsLeagueManifestId() is { Length: > 0 } leagueId
            && TryGetLevel(leagueId, GetCurrentCaptainsLeagueLevel() - 1, out LevelV2? level))
        {
            return level;
        }

        string activeId = LevelDatabaseUtility.ActiveManifestId;
        int current = CurrentLevel;
        return TryGetLevel(activeId, current - 1, out level) ? level : GetLevelOfOtherManifest(activeId, current);
    }

    public bool NextLevelExists() => TryGetLevel(LevelDatabaseUtility.ActiveManifestId, CurrentLevel - 1, out _);

    /// <param name="manifestId">The active sequence if it is empty.</param>
    public int GetLevelCount(string? manifestId)
    {
        if (string.IsNullOrEmpty(manifestId))
            manifestId = LevelDatabaseUtility.ActiveManifestId;
        if (!TryGetManifest(manifestId, out Manifest? manifest) && !TryGetManifest(LevelDatabaseUtility.BuiltinDefaultManifestId, out manifest))
            manifest = FindLatestManifestWith(CurrentLevel) ?? throw new InvalidOperationException("Failed to get level count");
        return manifest.EntryCount;
    }

    public string GetActiveManifestName() => ActiveManifest?.Name
        ?? throw new InvalidOperationException($"Failed to get manifest {LevelDatabaseUtility.ActiveManifestId} to get manifest name");

    /// <summary>Whether this copy of the level was downloaded.</summary>
    public bool IsRemoteLevel(LevelV2 level) =>
        DiskLevelProvider.Instance.TryGetLevel(level.Id, out LevelV2? downloaded) && downloaded.Version == level.Version;

    [PublicAPI]
    public Manifest? GetOwnerManifest(LevelV2 level) =>
        level.OwnerManifest is { } id && TryGetManifest(id, out Manifest? manifest) ? manifest : null;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Config.Get<bool>("is_play_test"))
            return;
        FollowDefaultManifest();
        LogMessage($"Current active manifest: {LevelDatabaseUtility.ActiveManifestId}");
        KeepLevelsDownloaded();
    }

    /// <summary>A version of the game with a new sequence moves the player there, once; another one chosen later stays.</summary>
    private void FollowDefaultManifest()
    {
        StringVariable variable = Variable.Get<StringVariable>("String_ActiveLevelManifestId");
        string known = Config.Get(LastKnownDefaultManifestIdKey, "")!;
        if (!string.IsNullOrWhiteSpace(variable.Value) && variable.Value != variable.DefaultValue)
            return;
        if (variable.DefaultValue == known)
        {
            LogMessage($"Last known default manifest is the same as current default manifest. Last known: {known}, current: {variable.DefaultValue}");
            return;
        }

        LogMessage($"Updating last known default manifest from {known} to {variable.DefaultValue}");
        Config.Set(LastKnownDefaultManifestIdKey, variable.DefaultValue);
        Config.Set(LevelDatabaseUtility.ActiveManifestKey, variable.DefaultValue);
    }

    /// <summary>Better a level of another sequence than none. The wrong sequence is logged.</summary>
    private LevelV2? GetLevelOfOtherManifest(string activeId, int number)
    {
        string defaultId = LevelDatabaseUtility.BuiltinDefaultManifestId;
        string failure = $"Failed to get next level from active manifest {activeId}";
        if (TryGetLevel(defaultId, number - 1, out LevelV2? level))
        {
            EngineLog.Error($"{failure}. Using default manifest {defaultId} instead. (CurrentLevel={number})");
            return level;
        }

        failure += $" and default manifest {defaultId}";
        if (FindLatestManifestWith(number) is not { Id: { } id })
        {
            EngineLog.Error($"{failure}. No known manifest has the level. (CurrentLevel={number})");
            return null;
        }

        EngineLog.Error($"{failure}. Using latest known manifest {id} instead. (CurrentLevel={number})");
        TryGetLevel(id, number - 1, out level);
        return level;
    }

    private Manifest? FindLatestManifestWith(int number) => GetManifests().FindLast(manifest => TryGetLevel(manifest.Id!, number - 1, out _));
}
