using System.Text.Json.Serialization;

namespace Tallbrook.Social;

/// <summary>What the web service for made-up people answers.</summary>
public sealed class RandomUserNameResponse
{
    [JsonPropertyName("results")]
    public List<Result>? Results { get; set; }

    public sealed class Result
    {
        [JsonPropertyName("login")]
        public Login Login { get; set; } = new();

        [JsonPropertyName("picture")]
        public Picture Picture { get; set; } = new();
    }

    public sealed class Login
    {
        [JsonPropertyName("uuid")]
        public string? Uuid { get; set; }

        [JsonPropertyName("username")]
        public string? Username { get; set; }
    }

    public sealed class Picture
    {
        [JsonPropertyName("thumbnail")]
        public string? Thumbnail { get; set; }
    }
}
