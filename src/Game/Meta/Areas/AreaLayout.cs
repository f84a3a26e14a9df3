using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Meta;

/// <summary>How an area looks. Places are world units from the middle of its ground.</summary>
[Designer]
public sealed class AreaLayout : DataAsset
{
    /// <summary>Everything that never changes, as one picture. Its edges bound the camera.</summary>
    public Sprite Ground { get; set; } = null!;

    /// <summary>One for each building, in their order.</summary>
    public BuildingSite[] Sites { get; set; } = [];

    /// <summary>What moves behind the buildings, from back to front.</summary>
    public PlacedLife[] Below { get; set; } = [];

    /// <summary>What moves in front of them.</summary>
    public PlacedLife[] Above { get; set; } = [];

    /// <summary>The large pictures that no other area shares.</summary>
    public IEnumerable<Texture> GetTextures() =>
        Sites.Select(static site => site.Levels[^1].Sprite).Append(Ground).Select(static sprite => sprite.Texture!).Distinct();
}

[Designer]
public sealed class BuildingSite
{
    /// <summary>The middle of the building's floor.</summary>
    public Vector2 Place { get; set; }

    public float Scale { get; set; } = 1f;

    /// <summary>The plot, then a look for each level.</summary>
    public BuildingLook[] Levels { get; set; } = [];

    /// <summary>What an attack leaves of each level from 1 on.</summary>
    public BuildingLook[] Ruins { get; set; } = [];
}

[Designer]
public sealed class BuildingLook
{
    public Sprite Sprite { get; set; } = null!;

    /// <summary>Placed from the sprite's pivot.</summary>
    public PlacedLife[] Life { get; set; } = [];
}
