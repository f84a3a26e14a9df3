using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Ui;

/// <summary>The slab of a button in each of its states.</summary>
[Designer]
public sealed class ButtonLook : DataAsset
{
    public Sprite? Normal { get; set; }

    public Sprite? Pressed { get; set; }

    public Sprite? Disabled { get; set; }

    /// <summary>By how many units what stands on the slab goes down with it when it is pressed.</summary>
    public float Sink { get; set; }
}
