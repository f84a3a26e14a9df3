/*
 * Supplies the spring controller with the graphics' colour offset, which rests at white, 1 in each
 * channel, and is held at 10 or below.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Brightens items. They never get darker than they are.</summary>
public sealed class ColorForceFieldController(ForceFieldManager manager) : ForceFieldController<Color>(manager)
{
    private static readonly Vector4 s_min = new(0.99f);
    private static readonly Vector4 s_max = new(10f);

    private protected override Vector4 Origin => Vector4.One;

    private protected override GraphicOffsetManager<Color> GetOffsetManager(GraphicManager graphics) => graphics.ColorOffset;

    private protected override Vector4 ToVector(Color value) => value;

    /// <summary>
    /// The next step starts from the clamped value, while the spring keeps its velocity.
    /// </summary>
    private protected override Color FromVector(Vector4 vector) => (Color)Vector4.Clamp(vector, s_min, s_max);
}
