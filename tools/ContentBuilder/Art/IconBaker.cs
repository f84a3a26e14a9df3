/*
 * Draws one SVG at several sizes and stores the results as a PNG and an ICO. FindJobs offers the
 * job only when the drawing exists; Bake then reads it once, has each size encoded as PNG and
 * hands the same bytes to both outputs. Sizes and pictures are parallel arrays, so their order
 * must stay the same throughout.
 */
using SkiaSharp;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>Makes the program's icon: a picture for the window, and a file of several sizes for the program of Windows.</summary>
internal static class IconBaker
{
    /// <summary>
    /// The first size becomes the separate PNG. None may go above 256, because an icon entry has
    /// one byte for each side.
    /// </summary>
    private static readonly int[] s_sizes = [256, 48, 32, 16];

    public static IEnumerable<BakeJob> FindJobs(string contentFolder)
    {
        string file = Path.Combine(contentFolder, "program", "icon.svg");
        string art = Path.Combine(contentFolder, "art");
        if (File.Exists(file))
            yield return new BakeJob("program/icon", [.. BakerCode.OfSlowJobs, DrawingReader.SharedPath(art), file], output => Bake(art, file, output));
    }

    private static void Bake(string artFolder, string file, BakeOutput output)
    {
        Drawing drawing = new DrawingReader(artFolder).Read(file);
        // Each size is rendered anew, not shrunk from the largest. A drawing 64 wide gets the
        // scale 256 / 64 = 4 for the first.
        byte[][] pictures = Array.ConvertAll(s_sizes, size => Draw(drawing with { Width = size, Height = size, Scale = (float)size / drawing.Width }));
        output.Write("program/icon.png", stream => stream.Write(pictures[0]));
        output.Write("program/icon.ico", stream => WriteIcon(stream, pictures));
    }

    private static byte[] Draw(Drawing drawing)
    {
        Picture picture = DrawingRenderer.Render(drawing);
        using SKImage image = SKImage.FromPixelCopy(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), picture.Pixels);
        using SKData png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static void WriteIcon(Stream stream, byte[][] pictures)
    {
        const int HeaderSize = 6;
        const int EntrySize = 16;
        using BinaryWriter writer = new(stream);
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        // With four sizes the first picture begins at byte 6 + 16 * 4 = 70. Later offsets add up
        // the lengths, so the pictures must be written in the order of their entries.
        int start = HeaderSize + (EntrySize * pictures.Length);
        foreach ((int size, byte[] picture) in s_sizes.Zip(pictures))
        {
            // A side of 256 pixels is written as 0; then follow one plane and 32 bits a pixel.
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            writer.Write(picture.Length);
            writer.Write(start);
            start += picture.Length;
        }

        foreach (byte[] picture in pictures)
            writer.Write(picture);
    }
}
