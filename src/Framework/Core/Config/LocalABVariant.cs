using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>One of the ways in which a test lets the game run.</summary>
[Designer]
public sealed class LocalABVariant
{
    public string VariantName { get; set; } = "";

    /// <summary>Its share of the players, in proportion to the other weights.</summary>
    public float Weight { get; set; } = 1f;

    public List<LocalABConfigVariant> ConfigSet { get; set; } = [];
}
