using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>The pictures of the goods in bundles, by the names of their variables.</summary>
public sealed class ShopItemSprites : DataAsset
{
    private Dictionary<string, Sprite>? m_sprites;
    private int m_runningLoads;

    public static ShopItemSprites Current
    {
        get
        {
            if (EngineHost.Current.Assets.TryGet("shop/ShopItemSprites", out ShopItemSprites? sprites))
                return sprites;

            Log.Error("Project should have a ItemSprites object.");
            return new ShopItemSprites();
        }
    }

    [Designer]
    public List<ShopItemSprite> ItemSprites { get; set; } = [];

    /// <summary>Waits until all loads have ended, well or badly. Null for a key without a picture.</summary>
    public async Promise<Sprite?> GetSprite(string key)
    {
        if (m_sprites is null)
            LoadSprites();
        await Promise.WaitUntil(() => m_runningLoads == 0);
        return m_sprites!.GetValueOrDefault(key);
    }

    public void LoadSprites()
    {
        Log.Message($"ShopItemSprites: Loading {ItemSprites.Count} sprites.");
        m_sprites = [];
        m_runningLoads += ItemSprites.Count;
        foreach (ShopItemSprite entry in ItemSprites)
        {
            EngineHost.Current.Assets.LoadLater<Sprite>(entry.Sprite).Completed += request =>
            {
                m_runningLoads--;
                if (request.Result is { } sprite)
                    m_sprites.TryAdd(entry.Key, sprite);
            };
        }
    }
}

/// <param name="Sprite">The name of the sprite.</param>
[Designer]
public record struct ShopItemSprite(string Key, string Sprite);
