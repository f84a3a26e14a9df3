/*
 * Scales items through the graphics' scale offset, which rests at 1.
 */
using System.Numerics;

namespace Tallbrook.Board.View;

public sealed class ScaleForceFieldController(ForceFieldManager manager) : ForceFieldController<Vector3>(manager)
{
    private protected override Vector4 Origin => Vector4.One;

    private protected override GraphicOffsetManager<Vector3> GetOffsetManager(GraphicManager graphics) => graphics.ScaleOffset;

    /// <summary>
    /// With a fourth component of 0 the spring would pull at it without end and never rest.
    /// </summary>
    private protected override Vector4 ToVector(Vector3 value) => new(value, 1f);

    private protected override Vector3 FromVector(Vector4 vector) => vector.AsVector3();
}
