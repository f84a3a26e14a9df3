using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>Fills areas of any shape: each cell looks as its neighbours ask for.</summary>
[Designer]
public sealed class RuleTile : DataAsset
{
    /// <summary>Shown where no rule fits.</summary>
    public Sprite? DefaultSprite { get; set; }

    /// <summary>The first that fits counts.</summary>
    public TilingRule[] TilingRules { get; set; } = [];
}
