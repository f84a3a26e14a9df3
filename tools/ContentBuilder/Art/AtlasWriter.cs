using System.IO.Compression;
using System.Numerics;
using System.Text;

namespace Tallbrook.ContentBuilder.Art;

/// <summary>Writes what the game's atlas reader reads: the sprites first, then the texture from the bottom row up.</summary>
internal static class AtlasWriter
{
    public static void Write(Stream stream, Picture texture, IEnumerable<BakedSprite> sprites, bool hasSmallerCopies)
    {
        using BinaryWriter writer = new(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(texture.Width);
        writer.Write(texture.Height);
        writer.Write(hasSmallerCopies);
        writer.Write(sprites.Count());
        foreach (BakedSprite sprite in sprites)
        {
            writer.Write(sprite.Name);
            Write(writer, sprite.PixelRect);
            Write(writer, sprite.VisibleRect);
            writer.Write(sprite.PixelsPerUnit);
            writer.Write(sprite.Pivot.X);
            writer.Write(sprite.Pivot.Y);
            Write(writer, sprite.Border);
        }

        writer.Flush();
        WritePixels(stream, texture, isColored: true, hasSmallerCopies);
    }

    /// <summary>
    /// Writes the texture and, unless it has none, its smaller copies down to one texel. Rows follow each other as differences, which pack
    /// better and cost nothing to add up again.
    /// </summary>
    /// <param name="isColored">False for distances.</param>
    public static void WritePixels(Stream stream, Picture texture, bool isColored, bool hasSmallerCopies = true)
    {
        using ZLibStream packed = new(stream, CompressionLevel.Optimal, leaveOpen: true);
        WriteRows(packed, texture);
        while (hasSmallerCopies && texture is { Width: > 1 } or { Height: > 1 })
        {
            texture = texture.Halve(isColored);
            WriteRows(packed, texture);
        }
    }

    private static void WriteRows(Stream stream, Picture texture)
    {
        int rowSize = texture.Width * 4;
        byte[] difference = new byte[rowSize];
        ReadOnlySpan<byte> below = new byte[rowSize];
        for (int y = texture.Height - 1; y >= 0; y--)
        {
            ReadOnlySpan<byte> row = texture.Pixels.AsSpan(texture.IndexOf(0, y), rowSize);
            for (int i = 0; i < rowSize; i++)
                difference[i] = (byte)(row[i] - below[i]);
            stream.Write(difference);
            below = row;
        }
    }

    private static void Write(BinaryWriter writer, Vector4 value)
    {
        for (int i = 0; i < 4; i++)
            writer.Write(value[i]);
    }
}
