using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.Obstacles;

/// <summary>One variant of a tile of ivy. Places and sizes are in cells.</summary>
[Designer]
public sealed class IvyLook : DataAsset
{
    public Sprite Background { get; set; } = null!;

    /// <summary>Those of all tiles lie among each other at random.</summary>
    public IvyLeaf[] BottomLeaves { get; set; } = [];

    /// <summary>Later ones lie in front, and sway more.</summary>
    public IvyLeaf[] TopLeaves { get; set; } = [];
}

[Designer]
public sealed class IvyLeaf
{
    /// <summary>Its pivot is where the leaf hangs from its stalk.</summary>
    public Sprite Sprite { get; set; } = null!;

    public Vector2 Place { get; set; }

    public float Size { get; set; }
}
