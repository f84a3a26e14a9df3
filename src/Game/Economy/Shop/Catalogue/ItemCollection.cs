using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using JetBrains.Annotations;

namespace Tallbrook.Economy;

/// <summary>The catalogue of the shop.</summary>
public sealed class ItemCollection
{
    private static readonly JsonSerializerOptions s_lenient = new()
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonStringEnumConverter(), new DateConverter() },
    };

    private static readonly JsonSerializerOptions s_strict = new(s_lenient) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    public List<ShopItem> Items { get; set; } = [];

    /// <summary>For tools that edit catalogues as JSON.</summary>
    [PublicAPI]
    public static IList<JsonConverter> GetConverters() => s_lenient.Converters;

    /// <param name="isStrict">Whether a member that the types lack is an error.</param>
    /// <exception cref="JsonException">The text is no catalogue.</exception>
    public static ItemCollection Parse(string json, bool isStrict) =>
        JsonSerializer.Deserialize<ItemCollection>(json, isStrict ? s_strict : s_lenient) is { Items: { } items } catalogue
        && items.TrueForAll(item => item?.StoreId is not null)
            ? catalogue
            : throw new JsonException("The catalogue, its list or one of its items is null.");

    /// <summary>Takes dates as people write them too, not only in the ISO form.</summary>
    private sealed class DateConverter : JsonConverter<DateTime>
    {
        public override DateTime Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            DateTime.TryParse(reader.GetString(), CultureInfo.InvariantCulture, out DateTime date) ? date : throw new JsonException();

        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}
