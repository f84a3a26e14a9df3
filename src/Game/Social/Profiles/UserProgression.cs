using System.Text.Json.Serialization;

namespace Tallbrook.Social;

/// <summary>How far a player has come. The greater one ranks higher.</summary>
public sealed class UserProgression() : IFirebaseFunctionInput, IComparable<UserProgression>
{
    public UserProgression(int level, int captain)
        : this() => (Level, Captain) = (level, captain);

    [JsonPropertyName("level")]
    public int Level { get; set; }

    /// <summary>All points won in the captains' league.</summary>
    [JsonPropertyName("captain")]
    public int Captain { get; set; }

    /// <summary>Unix milliseconds.</summary>
    [JsonPropertyName("last_updated")]
    public long LastUpdated { get; set; }

    [JsonPropertyName("combined")]
    public string? Combined { get; set; }

    public static UserProgression Default() => new(1, 0);

    public void ToDictionary(Dictionary<string, object?> dict) => (dict["level"], dict["captain"]) = (Level, Captain);

    /// <summary>Of two who are equally far, he who got there first is the greater.</summary>
    public int CompareTo(UserProgression? other) =>
        other is null ? 1 : (Level, Captain, other.LastUpdated).CompareTo((other.Level, other.Captain, LastUpdated));

    public override string ToString() => $"Level: {Level}, Captain: {Captain}, LastUpdated: {LastUpdated}, Combined: {Combined}";
}
