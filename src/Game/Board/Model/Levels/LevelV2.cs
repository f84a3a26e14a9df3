using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Serialization;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model.Levels;

/// <summary>
/// A level as its file describes it. Levels belong to whoever loaded them and are shared, so nobody changes one. Two levels
/// are equal when they bear the same id, whatever their versions.
/// </summary>
public sealed class LevelV2 : IEquatable<LevelV2>
{
    /// <summary>How many goals there is room for above the board.</summary>
    public const int MaxGoals = 5;

    private const string NoId = "none";

    /// <summary>Files carry it; the game doesn't ask.</summary>
    [PublicAPI]
    public string FormatVersion { get; set; } = "2.0";

    /// <summary>The ids that the level has had; the last one is its own, the one before names the level it was made from.</summary>
    public List<string> IdHistory { get; set; } = [];

    /// <summary>The id of the <see cref="Manifest"/> that the level belongs to.</summary>
    public string? OwnerManifest { get; set; }

    /// <inheritdoc cref="FormatVersion"/>
    [PublicAPI]
    public long CreationTimestamp { get; set; }

    /// <summary>Higher is newer.</summary>
    public int Version { get; set; }

    public string? Name { get; set; }

    /// <summary>In slots.</summary>
    public int Width { get; set; }

    /// <summary>In slots.</summary>
    public int Height { get; set; }

    public int Moves { get; set; }

    public DifficultyConfigId DifficultyConfig { get; set; }

    /// <summary>Others refer to a group by its place in the list.</summary>
    public List<TileGroup>? TileGroups { get; set; }

    /// <summary>One entry a slot.</summary>
    public List<LevelShapeEntry>? Shape { get; set; }

    public List<LevelItemEntry>? Items { get; set; }

    /// <summary>One entry a slot.</summary>
    public List<SpawnEntry>? Spawns { get; set; }

    public List<LevelGoalV2>? Goals { get; set; }

    public List<LevelRewardV2>? Rewards { get; set; }

    public List<TutorialEntry>? Tutorials { get; set; }

    /// <summary>Each is the JSON text of an <see cref="ItemOverrideData"/>.</summary>
    public List<string>? ItemOverrides { get; set; }

    public List<OverridableSystemFieldData>? SystemOverrides { get; set; }

    public LevelPropertyCollection? Properties { get; set; }

    public string Id => IdHistory.Count > 0 ? IdHistory[^1] : NoId;

    [JsonIgnore]
    public string ParentId => IdHistory.Count > 1 ? IdHistory[^2] : NoId;

    [JsonIgnore]
    public int SlotCount => Width * Height;

    /// <summary>The hits that it takes to clear all obstacles and goals.</summary>
    [JsonIgnore]
    public int ObstacleHitCount => GetProperty("obstacle_hit_count", 0);

    [JsonIgnore]
    public LevelDifficulty Difficulty => (LevelDifficulty)GetProperty("difficulty", (int)LevelDifficulty.Medium);

    [JsonIgnore]
    public LevelFlags Flags => (LevelFlags)GetProperty("flags", 0);

    public static implicit operator bool([NotNullWhen(true)] LevelV2? level) => level is not null;

    /// <exception cref="JsonException">The text is no level.</exception>
    public static LevelV2 Parse(string json) => LevelJsonUtility.Parse<LevelV2>(json);

    /// <summary>Lets others add their rewards for the won level to <see cref="Rewards"/>.</summary>
    /// <param name="lastInLevelReward">The gold that the moves left have earned.</param>
    public void ValidateRewards(int lastInLevelReward)
    {
        Rewards ??= [];
        EventManager.Global.SendEvent(new LevelSuccessRewardCollectEvent(Rewards, lastInLevelReward));
    }

    /// <summary>Whether the chain is among the level's own goals. Others come from what stands on its board.</summary>
    public bool AsksFor(int chainId)
    {
        foreach (LevelGoalV2 goal in Goals ?? [])
        {
            if (goal.ChainId == chainId && goal.Count > 0)
                return true;
        }

        return false;
    }

    /// <summary>The same level for one play, which adds its rewards to a list of its own.</summary>
    public LevelV2 CopyForPlay()
    {
        LevelV2 copy = (LevelV2)MemberwiseClone();
        copy.Rewards = Rewards is null ? null : [.. Rewards];
        return copy;
    }

    public bool Equals(LevelV2? other) => other is not null && Id == other.Id;

    public override bool Equals(object? obj) => Equals(obj as LevelV2);

    public override int GetHashCode() => Id.GetHashCode();

    /// <summary>The level's file text.</summary>
    public override string ToString() => LevelJsonUtility.Write(this);

    private int GetProperty(string key, int defaultValue) => Properties?.GetValue(key, defaultValue) ?? defaultValue;
}
