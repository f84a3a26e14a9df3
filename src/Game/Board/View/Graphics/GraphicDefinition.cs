using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>How the items of a template look.</summary>
[Designer]
public sealed class GraphicDefinition
{
    public GraphicType Type { get; set; }

    /// <summary>What <see cref="GraphicType.StaticSprite"/> draws; the template's icon unless it is set.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>
    /// What <see cref="GraphicType.Prefab"/> draws, and <see cref="GraphicType.SpineMecanim"/> if it is a puppet. Its instances must
    /// not go back to their pool by themselves.
    /// </summary>
    public PoolTemplate? Prefab { get; set; }

    /// <summary>What <see cref="GraphicType.SpineMecanim"/> builds anew for each graphic if there is no <see cref="Prefab"/>.</summary>
    public PuppetRig? Rig { get; set; }

    /// <summary>What the system of a <see cref="GraphicType.RuleTile"/> draws the items' area with.</summary>
    public RuleTile? RuleTile { get; set; }

    public FadeType FadeInType { get; set; } = FadeType.Scale;

    public float FadeInStart { get; set; } = 0.5f;

    public FadeType FadeOutType { get; set; }
}
