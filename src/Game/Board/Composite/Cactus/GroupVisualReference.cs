using System.Numerics;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>How the cacti look whose head is at one side.</summary>
[Designer]
public sealed class GroupVisualReference
{
    public Direction Direction { get; set; }

    /// <summary>A puppet; the rest of the cactus hangs from its first bone.</summary>
    public PoolTemplate? Head { get; set; }

    /// <summary>Drawn for a head on the left or below, and mirrored for the others.</summary>
    public Sprite[] BodySprites { get; set; } = [];

    /// <inheritdoc cref="BodySprites"/>
    public Sprite? Tail { get; set; }

    public Vector3 OriginalHeadScale { get; set; }
}
