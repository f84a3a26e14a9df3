/*
 * Reads an atlas in two steps: the constructor takes the header and the sprite records and notes
 * where the packed pixels begin, and the texture gets a callback that opens the file again at that
 * offset. The texture is held weakly, so it can be collected and made again from the same records.
 * Unpacking fills the caller's buffer first and then undoes the row differences in place.
 */
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Assets;

/// <summary>A baked texture and the sprites on it. Opening reads the sprites; the pixels wait until they are needed.</summary>
internal sealed class AtlasFile
{
    private readonly string m_path;
    private readonly bool m_readsAhead;
    private readonly int m_width;
    private readonly int m_height;
    private readonly bool m_hasSmallerCopies;
    private readonly long m_pixelsStart;
    private readonly WeakReference<Texture?> m_texture = new(null);

    public AtlasFile(string path, bool readsAhead)
    {
        m_path = path;
        m_readsAhead = readsAhead;
        using FileStream stream = PatientFile.OpenRead(path);
        using BinaryReader reader = new(stream, Encoding.UTF8);
        m_width = reader.ReadInt32();
        m_height = reader.ReadInt32();
        m_hasSmallerCopies = reader.ReadBoolean();
        var sprites = new SpriteRecord[reader.ReadInt32()];
        for (int i = 0; i < sprites.Length; i++)
        {
            // Arguments are evaluated from left to right, so their order here is the order of the
            // fields in the file.
            sprites[i] = new SpriteRecord(
                reader.ReadString(),
                ReadRect(reader),
                ReadRect(reader),
                reader.ReadSingle(),
                new Vector2(reader.ReadSingle(), reader.ReadSingle()),
                ReadVector4(reader));
        }

        Sprites = sprites;
        // The reader takes no more bytes than it decodes, so the stream now stands right behind
        // the last record.
        m_pixelsStart = stream.Position;
    }

    public IReadOnlyList<SpriteRecord> Sprites { get; }

    /// <summary>The same texture for as long as one of its sprites is in use.</summary>
    public Texture Texture
    {
        get
        {
            // A destroyed texture can still be reachable, so a live reference alone is not enough.
            if (!m_texture.TryGetTarget(out Texture? texture) || texture.IsDestroyed)
            {
                texture = new Texture(
                    Path.GetFileNameWithoutExtension(m_path), m_width, m_height, pixels => ReadPixels(m_path, m_pixelsStart, m_width, m_height, pixels))
                {
                    ReadsAhead = m_readsAhead,
                    HasSmallerCopies = m_hasSmallerCopies,
                };
                m_texture.SetTarget(texture);
            }

            return texture;
        }
    }

    /// <summary>
    /// Reads the pixels of a texture and as many of its smaller copies as there is room for: packed rows that follow each other
    /// as differences.
    /// </summary>
    /// <param name="start">Where in the file the pixels begin.</param>
    public static void ReadPixels(string path, long start, int width, int height, Span<byte> pixels)
    {
        using FileStream stream = PatientFile.OpenRead(path);
        stream.Position = start;
        using ZLibStream unpacked = new(stream, CompressionMode.Decompress);
        // The buffer's length decides how many levels are read; data that ends sooner throws.
        unpacked.ReadExactly(pixels);
        Span<byte> rest = pixels;
        foreach ((int levelWidth, int levelHeight) in Texture.GetLevels(width, height))
        {
            if (rest.IsEmpty)
                break;
            int rowSize = levelWidth * 4;
            // Row 0 is stored whole, and each later row needs the finished one before it, so the
            // order matters. Bytes 10, 5, 251 in one column become 10, 15, 10, as 266 wraps round.
            for (int row = 1; row < levelHeight; row++)
                Add(rest.Slice(row * rowSize, rowSize), rest.Slice((row - 1) * rowSize, rowSize));
            // The next level starts anew with a whole row, so the buffer has to end where a level
            // ends.
            rest = rest[(levelHeight * rowSize)..];
        }
    }

    public static Rect ReadRect(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    private static void Add(Span<byte> row, ReadOnlySpan<byte> below)
    {
        Span<Vector<byte>> sums = MemoryMarshal.Cast<byte, Vector<byte>>(row);
        ReadOnlySpan<Vector<byte>> added = MemoryMarshal.Cast<byte, Vector<byte>>(below);
        for (int i = 0; i < sums.Length; i++)
            sums[i] += added[i];
        // Adds the bytes that fill no whole vector: with 32-byte vectors, a row of 100 bytes
        // leaves 4.
        for (int i = sums.Length * Vector<byte>.Count; i < row.Length; i++)
            row[i] += below[i];
    }

    private static Vector4 ReadVector4(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
}
