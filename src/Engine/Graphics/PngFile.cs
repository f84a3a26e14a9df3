/*
 * Write packs the picture into memory first, because a chunk starts with its length, then writes
 * the signature and three chunks through WriteChunk, which adds a checksum to each.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Tallbrook.Engine.Graphics;

/// <summary>Writes pictures as PNG files.</summary>
public static class PngFile
{
    private static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];

    /// <param name="pixels">As a graphics device reads them: four bytes each, rows from the bottom up.</param>
    public static void Write(string path, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], height);
        header[8] = 8; // bits a channel
        header[9] = 2; // red, green, blue

        MemoryStream rows = new();
        // Disposing the packer writes out its remaining data, so it must end before the rows are
        // read; leaveOpen keeps their length readable.
        using (ZLibStream packed = new(rows, CompressionLevel.Fastest, leaveOpen: true))
        {
            // The extra first byte names the row's filter and stays 0, for none. A width of 2
            // gives 7 bytes.
            byte[] row = new byte[1 + (width * 3)];
            // PNG wants the top row first, so the rows are taken from the last to the first.
            for (int y = height - 1; y >= 0; y--)
            {
                // Copies three of the four bytes; alpha is left out.
                for (int x = 0; x < width; x++)
                    pixels.Slice(((y * width) + x) * 4, 3).CopyTo(row.AsSpan(1 + (x * 3)));
                packed.Write(row);
            }
        }

        using FileStream file = File.Create(path);
        file.Write(Signature);
        WriteChunk(file, "IHDR"u8, header);
        // The buffer can be larger than what was written, hence the cut.
        WriteChunk(file, "IDAT"u8, rows.GetBuffer().AsSpan(0, (int)rows.Length));
        WriteChunk(file, "IEND"u8, []);
    }

    private static void WriteChunk(Stream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        file.Write(number);
        file.Write(name);
        file.Write(content);
        // The checksum runs on from name to content but leaves out the length.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Checksum(Checksum(uint.MaxValue, name), content));
        file.Write(number);
    }

    private static uint Checksum(uint sum, ReadOnlySpan<byte> bytes)
    {
        foreach (byte value in bytes)
        {
            sum ^= value;
            // The bracket is all ones when the lowest bit is set and zero otherwise, which applies
            // the polynomial without a branch.
            for (int bit = 0; bit < 8; bit++)
                sum = (sum >> 1) ^ (0xEDB88320 & (0 - (sum & 1)));
        }

        return sum;
    }
}
