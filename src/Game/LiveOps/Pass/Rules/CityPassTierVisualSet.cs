/*
 * Finds the sprite for a chest tier among pictures loaded in the background. LoadVisuals starts
 * one load for each entry and does not wait; each finished load fills m_loaded, from which
 * TryGetVisual answers.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.LiveOps;

/// <summary>The chests of one column.</summary>
public sealed class CityPassTierVisualSet : DataAsset
{
    private readonly Dictionary<ChestTier, Sprite> m_loaded = [];

    [Designer]
    public List<ChestTierVisual> Visuals { get; set; } = [];

    public void LoadVisuals() => Visuals.ForEach(chest => Load(chest.Tier, chest.Visual).Forget());

    /// <returns>False also while the picture is loading.</returns>
    public bool TryGetVisual(ChestTier tier, [NotNullWhen(true)] out Sprite? visual) => m_loaded.TryGetValue(tier, out visual);

    private async Promise Load(ChestTier tier, string name)
    {
        // A load without a result adds no entry, so TryGetVisual keeps answering false. If a tier
        // is listed twice, the load that ends last wins.
        if (await new AddressableSpriteLoader(name).GetOrLoadBgSpriteAsync() is { } sprite)
            m_loaded[tier] = sprite;
    }
}

/// <param name="Visual">The name of a sprite.</param>
[Designer]
public record struct ChestTierVisual(ChestTier Tier, string Visual);
