using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Ui;

/// <summary>The slab of a button in each of its states.</summary>
/// <param name="Sink">By how many units what stands on the slab goes down with it when it is pressed.</param>
public sealed record ButtonLook(Sprite Normal, Sprite Pressed, Sprite Disabled, float Sink);
