using System.Text.Json.Serialization;

namespace Tallbrook.Board.Model.Levels;

/// <summary>An item that stands on the board at the start.</summary>
/// <param name="Id">An item template, or a place in the level's tile groups.</param>
public record struct LevelItemEntry(int Id, bool IsGroup, int Slot, Layer Layer)
{
    /// <summary>Tells a found entry from none. Entries read from a file don't have it.</summary>
    [JsonIgnore]
    public bool IsValid { get; } = true;
}
