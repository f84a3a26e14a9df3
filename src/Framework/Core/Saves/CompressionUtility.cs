using System.IO.Compression;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>Packs bytes as gzip.</summary>
public static class CompressionUtility
{
    /// <summary>Header, end of content, checksum and length.</summary>
    private static readonly byte[] s_nothing = [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 0xFF, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    public static byte[] Compress(byte[] src)
    {
        // For no bytes the library would leave out the whole frame.
        if (src.Length == 0)
            return [.. s_nothing];
        using MemoryStream packed = new();
        using (GZipStream gzip = new(packed, CompressionLevel.Optimal))
            gzip.Write(src);
        return packed.ToArray();
    }

    /// <param name="maxLength">Set it for bytes from outside: a small packet can hold gigabytes.</param>
    /// <exception cref="InvalidDataException">The bytes are no gzip, or they hold more than allowed.</exception>
    public static byte[] Decompress(byte[] compressedBytes, int maxLength = int.MaxValue)
    {
        if (compressedBytes.Length == 0)
            throw new ArgumentException("There is nothing to decompress.", nameof(compressedBytes));
        using GZipStream gzip = new(new MemoryStream(compressedBytes, writable: false), CompressionMode.Decompress);
        return gzip.ReadToEnd(maxLength);
    }
}
