using System.Text.Json;

namespace Tallbrook.Board.Model.Levels;

/// <summary>The levels that are downloaded together.</summary>
public sealed class LevelBundle
{
    public List<LevelV2> Levels { get; set; } = new(20);

    /// <exception cref="JsonException">The text is no bundle.</exception>
    public static LevelBundle Parse(string json) => LevelJsonUtility.Parse<LevelBundle>(json);

    /// <summary>The bundle's file text.</summary>
    public override string ToString() => LevelJsonUtility.Write(this);
}
