using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.Board.Model.Levels;

/// <summary>The levels that are downloaded together.</summary>
public sealed class LevelBundle
{
    private const int MostLevels = 1000;

    [JsonConverter(typeof(LevelsConverter))]
    public List<LevelV2> Levels { get; set; } = new(20);

    /// <exception cref="JsonException">The text is no bundle.</exception>
    public static LevelBundle Parse(string json) => LevelJsonUtility.Parse<LevelBundle>(json);

    /// <summary>The bundle's file text.</summary>
    public override string ToString() => LevelJsonUtility.Write(this);

    /// <summary>Stops where there are too many: an empty level has three characters, but takes hundreds of bytes of memory.</summary>
    private sealed class LevelsConverter : JsonConverter<List<LevelV2>>
    {
        public override List<LevelV2> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartArray)
                throw new JsonException("A bundle has a list of levels.");
            List<LevelV2> levels = [];
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            {
                if (levels.Count == MostLevels)
                    throw new JsonException($"A bundle has at most {MostLevels} levels.");
                levels.Add(JsonSerializer.Deserialize<LevelV2>(ref reader, options) ?? throw new JsonException("A level is missing."));
            }

            return levels;
        }

        public override void Write(Utf8JsonWriter writer, List<LevelV2> value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value, options);
    }
}
