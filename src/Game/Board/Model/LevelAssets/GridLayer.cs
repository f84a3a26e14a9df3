using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model.Levels;

/// <summary>One layer of the grid in which levels were once drawn.</summary>
[Designer]
public sealed class GridLayer
{
    /// <summary>One tile a slot. Items fall through an id of -1; other ids below 0 leave the slot out.</summary>
    public Tile[] Slots { get; set; } = [];
}
