using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>How the frame around the board's cells looks. Lengths are in cells.</summary>
[Designer]
public sealed class BoardFrameLook : DataAsset
{
    /// <summary>The frame from its outer edge (top) to its inner one, in the size at which it is drawn.</summary>
    public Sprite Line { get; set; } = null!;

    /// <summary>The width of the frame without its soft edges, which hides what comes in from outside.</summary>
    public float MaskWidth { get; set; }

    /// <summary>From the cells' edge to the middle of the frame.</summary>
    public float Offset { get; set; }

    /// <summary>With which the middle of the frame goes around corners.</summary>
    public float Radius { get; set; }

    /// <summary>What shows between the cells and the frame.</summary>
    public Color Floor { get; set; }

    /// <summary>A white band that fades to both sides, for the shadow and the highlight.</summary>
    public Sprite Soft { get; set; } = null!;

    public Color Shadow { get; set; }

    public float ShadowDrop { get; set; }

    /// <summary>Glows around the frame from the choice of a tool until one gets its target.</summary>
    public Color Highlight { get; set; }
}
