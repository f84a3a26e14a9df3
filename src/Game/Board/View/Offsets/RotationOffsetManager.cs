/*
 * Chains turns starting from the identity. Quaternion products depend on their order, so the
 * offset in the later place stands on the left. A change goes straight to the graphic's
 * controller.
 */
using System.Numerics;

namespace Tallbrook.Board.View;

public sealed class RotationOffsetManager : GraphicOffsetManager<Quaternion>
{
    private protected override Quaternion DefaultValue => Quaternion.Identity;

    private protected override Quaternion Aggregate(Quaternion value, Quaternion others) => value * others;

    private protected override void UpdateController(GraphicHandle handle) => Manager.GetGraphicController(handle).UpdateRotation(handle);
}
