using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;

namespace Tallbrook.App.Toybox;

[Designer]
internal sealed class ToyItemKind : DataAsset
{
    public Sprite Sprite { get; set; } = null!;

    /// <summary>What flies about when the item pops.</summary>
    public ParticleEffect Burst { get; set; } = null!;
}
