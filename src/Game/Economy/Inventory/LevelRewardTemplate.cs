/*
 * Lets data such as an achievement refer to a reward as an asset, with an icon and a counter that
 * may each be unset.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

[PublicAPI]
[Designer]
public sealed class LevelRewardTemplate : DataAsset
{
    public Sprite? Icon { get; set; }

    /// <summary>What a reward of this kind increases.</summary>
    public IntVariable? TargetVariable { get; set; }
}
