using System.Numerics;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>Turns each folder of drawings into an atlas, and each big drawing into a texture of its own.</summary>
internal static class ArtBaker
{
    /// <summary>Drawings with a longer side are shown alone and leave memory alone.</summary>
    private const int LargestSharedSize = 1024;

    public static IEnumerable<BakeJob> FindJobs(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "art");
        if (!Directory.Exists(folder))
            yield break;
        string shared = DrawingReader.SharedPath(folder);
        string[] common = File.Exists(shared) ? [typeof(ArtBaker).Assembly.Location, shared] : [typeof(ArtBaker).Assembly.Location];
        foreach (string atlas in Directory.EnumerateDirectories(folder))
        {
            string[] files = [.. Directory.EnumerateFiles(atlas, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
            string name = Path.GetFileName(atlas);
            yield return new BakeJob($"art/{name}", [.. common, .. files], output => Bake(folder, name, files, output));
        }
    }

    private static void Bake(string folder, string atlas, string[] files, BakeOutput output)
    {
        DrawingReader reader = new(folder);
        Dictionary<Drawing, Picture> pictures = files.AsParallel()
            .Select(reader.Read)
            .Select(drawing => (drawing, Render(drawing)))
            .ToDictionary();
        foreach (Drawing drawing in pictures.Keys.Where(IsAlone))
            Write(output, drawing.Name, new AtlasPage(drawing.Width, drawing.Height, [(drawing, 0, 0)]), pictures);
        IReadOnlyList<AtlasPage> pages = AtlasPage.Pack(pictures.Keys.Where(d => !IsAlone(d)));
        for (int i = 0; i < pages.Count; i++)
            Write(output, $"{atlas}.{i}", pages[i], pictures);
    }

    private static bool IsAlone(Drawing drawing) => Math.Max(drawing.Width, drawing.Height) > LargestSharedSize;

    private static Picture Render(Drawing drawing)
    {
        Picture picture = DrawingRenderer.Render(drawing);
        EdgeColors.Spread(picture);
        return picture;
    }

    private static void Write(BakeOutput output, string name, AtlasPage page, Dictionary<Drawing, Picture> pictures)
    {
        Picture texture = new(page.Width, page.Height);
        List<BakedSprite> sprites = [];
        foreach ((Drawing drawing, int x, int y) in page.Places)
        {
            Picture picture = pictures[drawing];
            texture.Paste(picture, x, y, AtlasPage.Margin);
            sprites.Add(new BakedSprite(
                drawing.Name,
                new Vector4(x, page.Height - y - drawing.Height, drawing.Width, drawing.Height),
                picture.MeasureVisible(),
                drawing.PixelsPerUnit,
                drawing.Pivot,
                drawing.Border));
        }

        output.Write($"art/{name}.atlas", stream => AtlasWriter.Write(stream, texture, sprites));
    }
}
