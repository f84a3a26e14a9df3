using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>What a <see cref="RuleTile"/> shows in a cell with certain neighbours.</summary>
[Designer]
public sealed class TilingRule
{
    /// <summary>
    /// The neighbours as a picture with the cell in its middle, rows from the top down: '#' for one like the cell, 'x' for
    /// another, ' ' for any.
    /// </summary>
    public string[] Neighbors { get; set; } = [];

    public Sprite? Sprite { get; set; }
}
