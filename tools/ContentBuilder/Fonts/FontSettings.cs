using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>The fonts of the game and the characters that each of them has.</summary>
/// <param name="TexelsPerSize">Texels of the texture for one font size.</param>
/// <param name="Reach">How far outlines and glows may go from a glyph, as a share of the font size.</param>
/// <param name="Ranges">First and last code points of the characters, such as "0020-007e".</param>
/// <param name="Characters">More characters.</param>
/// <param name="Fonts">The file name of the typeface without extension, by the font's name in the game.</param>
/// <param name="Drawn">Outlines for characters that a typeface lacks.</param>
/// <param name="Pictures">The file of the coloured drawing, by character.</param>
internal sealed record FontSettings(
    float TexelsPerSize,
    float Reach,
    IReadOnlyList<string> Ranges,
    string Characters,
    IReadOnlyDictionary<string, string> Fonts,
    IReadOnlyDictionary<string, DrawnGlyph> Drawn,
    IReadOnlyDictionary<string, string> Pictures)
{
    private static readonly JsonSerializerOptions s_format = new(JsonSerializerDefaults.Web)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
    };

    public static FontSettings Read(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<FontSettings>(File.ReadAllText(file), s_format)!;
        }
        catch (JsonException exception)
        {
            throw new ContentException(file, exception);
        }
    }

    /// <summary>All code points in ascending order.</summary>
    public IReadOnlyList<int> GetCodePoints()
    {
        SortedSet<int> codePoints = [.. Characters.EnumerateRunes().Select(r => r.Value)];
        foreach (string range in Ranges)
        {
            string[] ends = range.Split('-');
            int first = int.Parse(ends[0], NumberStyles.HexNumber, CultureInfo.InvariantCulture);
            int last = int.Parse(ends[^1], NumberStyles.HexNumber, CultureInfo.InvariantCulture);
            codePoints.UnionWith(Enumerable.Range(first, last - first + 1));
        }

        return [.. codePoints];
    }
}
