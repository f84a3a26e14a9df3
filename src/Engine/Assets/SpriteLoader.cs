using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Assets;

/// <summary>Makes sprites from the baked atlases. Their pixels are read when a renderer is given one, since data names many more.</summary>
internal sealed class SpriteLoader(AssetStore store) : IAssetLoader
{
    private Dictionary<string, (AtlasFile Atlas, SpriteRecord Record)>? m_sprites;

    public IEnumerable<string> Names => Sprites.Keys;

    private Dictionary<string, (AtlasFile Atlas, SpriteRecord Record)> Sprites => m_sprites ??= ReadAtlases();

    public EngineObject Load(string name)
    {
        (AtlasFile atlas, SpriteRecord record) = Sprites[name];
        return new Sprite(name, atlas.Texture, record.PixelRect, record.PixelsPerUnit, record.Pivot, record.Border, record.VisibleRect);
    }

    public Task Prepare(string name) => PrepareTexture(Sprites[name].Atlas.Texture);

    /// <summary>Returns the texture, because the atlas wouldn't keep it alive until the sprite is made.</summary>
    private static async Task<Texture> PrepareTexture(Texture texture)
    {
        await EngineHost.Current.Display.Prepare(texture).ConfigureAwait(false);
        return texture;
    }

    private Dictionary<string, (AtlasFile Atlas, SpriteRecord Record)> ReadAtlases()
    {
        string folder = Path.Combine(store.Folder, "art");
        return !Directory.Exists(folder)
            ? []
            : Directory.EnumerateFiles(folder, "*.atlas", SearchOption.AllDirectories)
                .Select(path => new AtlasFile(path, store.HasPictures))
                .SelectMany(atlas => atlas.Sprites, (atlas, record) => (atlas, record))
                .ToDictionary(s => s.record.Name, StringComparer.Ordinal);
    }
}
