using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Ui;

/// <summary>Other looks for the sprites of goals. None is chosen by index, so every sprite stands for itself.</summary>
public sealed class SkinCollection : DataAsset
{
    [Designer]
    public List<SpriteCollection> Collections { get; set; } = [];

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
