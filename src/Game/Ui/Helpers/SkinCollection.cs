using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Ui;

/// <summary>Other looks for the sprites of goals.</summary>
public sealed class SkinCollection : DataAsset
{
    [Designer]
    public List<SpriteCollection> Collections { get; set; } = [];

    /// <returns>The sprite itself, whatever the index: none of the other looks is in use.</returns>
    public static Sprite? GetSkin(Sprite? sprite, int skinIndex) => sprite;
}

[PublicAPI]
[Designer]
public sealed class SpriteCollection
{
    public bool IsEnabled { get; set; } = true;

    public bool UseInGame { get; set; }

    public List<Sprite> Sprites { get; set; } = [];
}
