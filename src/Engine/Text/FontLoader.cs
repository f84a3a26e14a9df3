/*
 * Serves fonts by name from a single atlas file that is parsed as a whole on the first access to
 * Fonts, through Names, Load or Prepare. The resulting dictionary is kept, and all its fonts point
 * to the same texture. Parsing runs strictly forward through the stream, so the order of the reads
 * is the file format. The pixels come last and are left to the texture's callback.
 */
using System.Text;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Text;

/// <summary>Makes the baked fonts, which share one texture.</summary>
internal sealed class FontLoader(AssetStore store) : IAssetLoader
{
    private readonly string m_path = Path.Combine(store.Folder, "fonts", "fonts.atlas");
    private Dictionary<string, Font>? m_fonts;

    public IEnumerable<string> Names => Fonts.Keys;

    /// <summary>
    /// A missing file gives an empty dictionary, which is kept too: Names is then empty, and Load
    /// and Prepare throw for any name.
    /// </summary>
    private Dictionary<string, Font> Fonts => m_fonts ??= File.Exists(m_path) ? Read() : [];

    public EngineObject Load(string name)
    {
        Font font = Fonts[name];
        // The task is dropped, so Load returns without waiting for the texture; Prepare hands the
        // same task to its caller.
        if (store.HasPictures)
            _ = EngineHost.Current.Display.Prepare(font.Texture);
        return font;
    }

    public Task Prepare(string name) => EngineHost.Current.Display.Prepare(Fonts[name].Texture);

    /// <summary>
    /// Arguments are evaluated as written, so reordering these lines would assign the floats to the
    /// wrong metrics.
    /// </summary>
    private static FontMetrics ReadMetrics(BinaryReader reader) => new(
        Ascender: reader.ReadSingle(),
        Descender: reader.ReadSingle(),
        LineHeight: reader.ReadSingle(),
        CapHeight: reader.ReadSingle(),
        DistanceRange: reader.ReadSingle(),
        TexelsPerSize: reader.ReadSingle());

    private static Dictionary<int, Glyph> ReadGlyphs(BinaryReader reader)
    {
        int count = reader.ReadInt32();
        Dictionary<int, Glyph> glyphs = new(count);
        for (int i = 0; i < count; i++)
            glyphs.Add(reader.ReadInt32(), new Glyph(reader.ReadSingle(), AtlasFile.ReadRect(reader), AtlasFile.ReadRect(reader), reader.ReadBoolean()));
        return glyphs;
    }

    private static Dictionary<(int, int), float> ReadKernings(BinaryReader reader)
    {
        int count = reader.ReadInt32();
        Dictionary<(int, int), float> kernings = new(count);
        for (int i = 0; i < count; i++)
            kernings.Add((reader.ReadInt32(), reader.ReadInt32()), reader.ReadSingle());
        return kernings;
    }

    private Dictionary<string, Font> Read()
    {
        using FileStream stream = PatientFile.OpenRead(m_path);
        using BinaryReader reader = new(stream, Encoding.UTF8);
        (int width, int height) = (reader.ReadInt32(), reader.ReadInt32());
        // The lambda captures the variable, not its value, so it sees the offset set after the
        // last font.
        long pixelsStart = 0;
        Texture texture = new("fonts", width, height, pixels => AtlasFile.ReadPixels(m_path, pixelsStart, width, height, pixels))
        {
            ReadsAhead = store.HasPictures,
        };
        Dictionary<string, Font> fonts = [];
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            string name = reader.ReadString();
            fonts.Add(name, new Font(name, texture, ReadMetrics(reader), ReadGlyphs(reader), ReadKernings(reader)));
        }

        pixelsStart = stream.Position;
        return fonts;
    }
}
