/*
 * Turns fonts.json into one bake job that writes fonts/fonts.atlas. The job renders the coloured
 * pictures once, then measures a distance field for each code point of each font and appends those
 * same pictures to it. The texels of all fonts are packed together, and FontWriter stores them
 * with the glyph data. A missing typeface or character ends the job with a ContentException that
 * names the settings file.
 */
using System.Numerics;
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
        // The file system promises no order, so sorting keeps the list of inputs the same from run
        // to run.
        IEnumerable<string> pictures = Directory.EnumerateFiles(Path.GetDirectoryName(file)!, "*.svg").Order(StringComparer.Ordinal);
        // The typefaces come from a package, whose version counts as code.
        yield return new BakeJob("fonts", [.. BakerCode.OfSlowJobs, file, .. pictures], output => Bake(file, output));
    }

    private static void Bake(string file, BakeOutput output)
    {
        FontSettings settings = FontSettings.Read(file);
        BakedGlyph[] pictures = [.. settings.Pictures.Select(p => BakePicture(file, p.Key, p.Value))];
        BakedFont[] fonts = [.. settings.Fonts.Select(f => Bake(file, settings, f.Key, f.Value, pictures))];
        // Spaces have no texels and drop out in OfType. Every font holds the same pictures, so
        // Distinct keeps one of each; FontWriter uses them as dictionary keys and would throw on a
        // duplicate.
        IReadOnlyList<PackedPage<Picture>> pages =
            Packer.Pack(fonts.SelectMany(f => f.Glyphs).Select(g => g.Texels).OfType<Picture>().Distinct(), p => (p.Width, p.Height));
        if (pages.Count != 1)
            throw new ContentException(file, "The glyphs need more than one texture.");
        output.Write("fonts/fonts.atlas", stream => FontWriter.Write(stream, settings, fonts, pages[0]));
    }

    private static BakedFont Bake(string file, FontSettings settings, string name, string typefaceName, IEnumerable<BakedGlyph> pictures)
    {
        string typefaceFile = Path.Combine(s_typefaceFolder, typefaceName + ".ttf");
        if (!File.Exists(typefaceFile))
            throw new ContentException(file, $"There is no typeface \"{typefaceName}\".");
        using Typeface typeface = new(typefaceFile, settings.Drawn);
        // AsOrdered keeps the glyphs in ascending code points despite the parallel work. The query
        // runs only when the next line spreads it, which is still before the typeface is disposed.
        IEnumerable<BakedGlyph> glyphs = settings.GetCodePoints().AsParallel().AsOrdered().Select(c => BakeOutline(file, settings, typeface, c));
        return new BakedFont(name, typeface.Metrics, [.. glyphs, .. pictures]);
    }

    private static BakedGlyph BakeOutline(string file, FontSettings settings, Typeface typeface, int codePoint)
    {
        if (typeface.Find(codePoint) is not var (outline, advance))
            throw new ContentException(file, $"No typeface and no drawn glyph has the character {new Rune(codePoint)} ({codePoint:x4}).");
        // Without strokes the outline's Min and Max stay at their extreme start values, from which
        // no field could be sized. The outline is kept, since null would mark the space as a
        // picture.
        if (outline.Strokes.Count == 0)
            return new BakedGlyph(codePoint, advance, outline, Vector2.Zero, Vector2.Zero, null);
        DistanceField field = new(outline, settings.TexelsPerSize, settings.Reach);
        return new BakedGlyph(codePoint, advance, outline, field.Corner, new Vector2(field.Width, field.Height) / settings.TexelsPerSize, field.Picture);
    }

    /// <summary>The drawing's pivot is the glyph's origin, and its pixels a unit are those of a font size.</summary>
    private static BakedGlyph BakePicture(string settingsFile, string character, string fileName)
    {
        string folder = Path.GetDirectoryName(settingsFile)!;
        RenderedDrawing picture = RenderedDrawing.Of(new DrawingReader(folder).Read(Path.Combine(folder, fileName)));
        Vector2 size = new Vector2(picture.Drawing.Width, picture.Drawing.Height) / picture.Drawing.PixelsPerUnit;
        // A drawing 96 pixels wide at 64 pixels a unit is 1.5 font sizes wide and advances by as
        // much. With a pivot of 0.5 its left edge lies at -0.75.
        return new BakedGlyph(Rune.GetRuneAt(character, 0).Value, size.X, null, -picture.Drawing.Pivot * size, size, picture.Picture);
    }
}
