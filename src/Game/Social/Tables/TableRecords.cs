/*
 * Holds the records that the table controllers write to and read from the document store. Each
 * record names its fields twice, in the JSON attributes and in ToDictionary, and the two must stay
 * alike, because TableController adds a whole record but updates from the dictionary.
 */
using System.Text.Json.Serialization;
using JetBrains.Annotations;

namespace Tallbrook.Social;

/// <summary>A player's document in one of the tables.</summary>
public interface IFirestoreData
{
    /// <summary>The player's user id, which also names the document.</summary>
    string? Id { get; }

    /// <summary>
    /// Supplies what TableController.Update sends when it may not create the document. A property
    /// left out here is left out of such an update.
    /// </summary>
    Dictionary<string, object?> ToDictionary();
}

public sealed class UserNameData : IFirestoreData
{
    [JsonPropertyName("id")]
    public string? Id { get; set; }

    [JsonPropertyName("user_name")]
    public string? UserName { get; set; }

    public Dictionary<string, object?> ToDictionary() => new() { ["id"] = Id, ["user_name"] = UserName };
}

public sealed class UserProfileData : IFirestoreData
{
    [JsonPropertyName("id")]
    public string? Id { get; set; }

    [JsonPropertyName("profile_photo_url")]
    public string? ProfilePhotoUrl { get; set; }

    public Dictionary<string, object?> ToDictionary() => new() { ["id"] = Id, ["profile_photo_url"] = ProfilePhotoUrl };
}

public sealed class UserLevelProgressionData : IFirestoreData
{
    [JsonPropertyName("id")]
    public string? Id { get; set; }

    [JsonPropertyName("last_success")]
    public string? LastSuccess { get; set; }

    [JsonPropertyName("level")]
    public int Level { get; set; }

    [JsonPropertyName("progression")]
    public int Progression { get; set; }

    /// <summary>
    /// Stays out of both the JSON and ToDictionary, so it lives in memory alone and is -1 until
    /// somebody sets it.
    /// </summary>
    [PublicAPI]
    [JsonIgnore]
    public int ServerRank { get; set; } = -1;

    public Dictionary<string, object?> ToDictionary() =>
        new() { ["id"] = Id, ["last_success"] = LastSuccess, ["level"] = Level, ["progression"] = Progression };

    public override string ToString() => $"Id: {Id}, LastSuccess: {LastSuccess}, Level: {Level}, Progression: {Progression}";
}
