using System.Numerics;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>
/// Turns each folder of drawings into an atlas without the folders in it, which are needed at other times, and each big drawing into a
/// texture of its own.
/// </summary>
internal static class ArtBaker
{
    /// <summary>
    /// Drawings with a longer side are shown alone and leave memory alone. They fill much of the view, so they need no smaller copies, which
    /// would take a quarter of their memory.
    /// </summary>
    private const int LargestSharedSize = 800;

    public static IEnumerable<BakeJob> FindJobs(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "art");
        if (!Directory.Exists(folder))
            yield break;
        string shared = DrawingReader.SharedPath(folder);
        string[] common = File.Exists(shared) ? [.. BakerCode.OfSlowJobs, shared] : [.. BakerCode.OfSlowJobs];
        foreach (string atlas in Directory.EnumerateDirectories(folder, "*", SearchOption.AllDirectories))
        {
            string[] files = [.. Directory.EnumerateFiles(atlas, "*.svg").Order(StringComparer.Ordinal)];
            string name = Path.GetRelativePath(folder, atlas).Replace(Path.DirectorySeparatorChar, '/');
            yield return new BakeJob($"art/{name}", [.. common, .. files], output => Bake(folder, name, files, output));
        }
    }

    private static void Bake(string folder, string atlas, string[] files, BakeOutput output)
    {
        DrawingReader reader = new(folder);
        RenderedDrawing[] drawings = [.. files.AsParallel().AsOrdered().Select(file => RenderedDrawing.Of(reader.Read(file)))];
        foreach (RenderedDrawing alone in drawings.Where(IsAlone))
            Write(output, alone.Drawing.Name, new(alone.Picture.Width, alone.Picture.Height, [(alone, 0, 0)]), hasSmallerCopies: false);
        IReadOnlyList<PackedPage<RenderedDrawing>> pages =
            Packer.Pack(drawings.Where(d => !IsAlone(d)), d => (d.Picture.Width, d.Picture.Height));
        for (int i = 0; i < pages.Count; i++)
            Write(output, $"{atlas}.{i}", pages[i], hasSmallerCopies: true);
    }

    private static bool IsAlone(RenderedDrawing drawing) =>
        Math.Max(drawing.Drawing.Width, drawing.Drawing.Height) > LargestSharedSize;

    private static void Write(BakeOutput output, string name, PackedPage<RenderedDrawing> page, bool hasSmallerCopies)
    {
        Picture texture = new(page.Width, page.Height);
        List<BakedSprite> sprites = [];
        foreach (((Drawing drawing, Picture picture, Vector4 visible, int left, int bottom), int x, int y) in page.Places)
        {
            texture.Paste(picture, x, y, Packer.Margin);
            sprites.Add(new BakedSprite(
                drawing.Name,
                new Vector4(x - left, page.Height - y - picture.Height - bottom, drawing.Width, drawing.Height),
                visible,
                drawing.PixelsPerUnit,
                drawing.Pivot,
                drawing.Border));
        }

        output.Write($"art/{name}.atlas", stream => AtlasWriter.Write(stream, texture, sprites, hasSmallerCopies));
    }
}
