/*
 * Deserializes the instruments' file first, then the patch, whose instrument names
 * InstrumentReader looks up in that result. Both go through the private Read, which turns a
 * JsonException, whether from the serializer, a range check or a converter, into a PatchException
 * with file, line and field. Other exceptions, such as one for a file that can't be opened, pass
 * through.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>Reads patches and says exactly where one is wrong.</summary>
internal static class PatchReader
{
    private static readonly JsonSerializerOptions s_options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
        Converters = { new JsonStringEnumConverter(JsonNamingPolicy.CamelCase, allowIntegerValues: false) },
    };

    public static SoundPatch Read(string patchFile, string instrumentsFile)
    {
        var instruments = Read<Dictionary<string, TonePatch[]>>(instrumentsFile, s_options);
        // The initializer adds to the converters copied from s_options, and the shared options
        // stay free of this call's instruments.
        JsonSerializerOptions options = new(s_options) { Converters = { new InstrumentReader(instruments) } };
        return Read<SoundPatch>(patchFile, options);
    }

    private static T Read<T>(string file, JsonSerializerOptions options)
    {
        try
        {
            using FileStream stream = File.OpenRead(file);
            return JsonSerializer.Deserialize<T>(stream, options)
                ?? throw new JsonException("The file is empty.");
        }
        catch (JsonException exception)
        {
            // $.layers[2].notes becomes layers[2].notes, and $ alone becomes empty.
            string field = exception.Path?.TrimStart('$').TrimStart('.') ?? "";
            string problem = exception.Message.Split(" Path: ")[0];
            // JsonException counts lines from 0, PatchException from 1.
            throw new PatchException(file, (int)(exception.LineNumber ?? 0) + 1, field, problem, exception);
        }
    }

    private sealed class InstrumentReader(Dictionary<string, TonePatch[]> instruments) : JsonConverter<Instrument>
    {
        public override Instrument Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            string? name = reader.TokenType == JsonTokenType.String ? reader.GetString() : null;
            return name is not null && instruments.TryGetValue(name, out TonePatch[]? tones) && tones.Length > 0
                ? new Instrument(tones)
                : throw new JsonException($"There is no instrument '{name}'.");
        }

        public override void Write(Utf8JsonWriter writer, Instrument value, JsonSerializerOptions options) =>
            throw new NotSupportedException();
    }
}
