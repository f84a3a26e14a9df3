using System.Text;
using Tallbrook.ContentBuilder.Art;

namespace Tallbrook.ContentBuilder.Fonts;

/// <summary>Draws the glyphs of all fonts into one texture.</summary>
internal static class FontBaker
{
    private static readonly string s_typefaceFolder = Path.Combine(AppContext.BaseDirectory, "typefaces");

    public static IEnumerable<BakeJob> FindJobs(string contentFolder)
    {
        string file = Path.Combine(contentFolder, "fonts", "fonts.json");
        if (!File.Exists(file))
            yield break;
        IEnumerable<string> typefaces = Directory.EnumerateFiles(s_typefaceFolder).Order(StringComparer.Ordinal);
        yield return new BakeJob("fonts", [typeof(FontBaker).Assembly.Location, file, .. typefaces], output => Bake(file, output));
    }

    private static void Bake(string file, BakeOutput output)
    {
        FontSettings settings = FontSettings.Read(file);
        BakedFont[] fonts = [.. settings.Fonts.Select(f => Bake(file, settings, f.Key, f.Value))];
        IReadOnlyList<PackedPage<DistanceField>> pages =
            Packer.Pack(fonts.SelectMany(f => f.Glyphs).Select(g => g.Field).OfType<DistanceField>(), f => (f.Width, f.Height));
        if (pages.Count != 1)
            throw new ContentException(file, "The glyphs need more than one texture.");
        output.Write("fonts/fonts.atlas", stream => FontWriter.Write(stream, settings, fonts, pages[0]));
    }

    private static BakedFont Bake(string file, FontSettings settings, string name, string typefaceName)
    {
        string typefaceFile = Path.Combine(s_typefaceFolder, typefaceName + ".ttf");
        if (!File.Exists(typefaceFile))
            throw new ContentException(file, $"There is no typeface \"{typefaceName}\".");
        using Typeface typeface = new(typefaceFile, settings.Drawn);
        BakedGlyph[] glyphs = [.. settings.GetCodePoints().AsParallel().AsOrdered().Select(codePoint => Bake(file, settings, typeface, codePoint))];
        return new BakedFont(name, typeface.Metrics, glyphs);
    }

    private static BakedGlyph Bake(string file, FontSettings settings, Typeface typeface, int codePoint)
    {
        if (typeface.Find(codePoint) is not var (outline, advance))
            throw new ContentException(file, $"No typeface and no drawn glyph has the character {new Rune(codePoint)} ({codePoint:x4}).");
        DistanceField? field = outline.Strokes.Count > 0 ? new DistanceField(outline, settings.TexelsPerSize, settings.Reach) : null;
        return new BakedGlyph(codePoint, outline, advance, field);
    }
}
