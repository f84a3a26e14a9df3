using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;

namespace Tallbrook.LiveOps;

/// <summary>Keeps a large background in memory only while its screen needs it.</summary>
public sealed class AddressableSpriteLoader(string spriteReference)
{
    private AssetRequest<Sprite>? m_spriteHandle;

    /// <summary>The name of the sprite.</summary>
    public string SpriteReference { get; set; } = spriteReference;

    /// <summary>Fails if the load does; the next call then tries again.</summary>
    /// <returns>Null if it was unloaded meanwhile.</returns>
    public async Promise<Sprite?> GetOrLoadBgSpriteAsync()
    {
        AssetRequest<Sprite> load = m_spriteHandle ??= EngineHost.Current.Assets.LoadLater<Sprite>(SpriteReference);
        if (!load.IsDone)
            await Promise.WaitUntil(() => load.IsDone || !load.IsValid);
        if (load.Failure is not { } failure)
            return load.Result;
        if (m_spriteHandle == load)
            UnloadBgSprite();
        throw new InvalidOperationException($"The background {SpriteReference} can't be loaded.", failure);
    }

    public void UnloadBgSprite()
    {
        m_spriteHandle?.Release();
        m_spriteHandle = null;
    }
}
