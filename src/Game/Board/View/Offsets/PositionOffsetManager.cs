/*
 * Sums the offsets starting from the zero vector, which is the type's default, and marks the
 * position as dirty after a change.
 */
using System.Numerics;

namespace Tallbrook.Board.View;

/// <summary>Offsets in slots, which add up.</summary>
public sealed class PositionOffsetManager : GraphicOffsetManager<Vector3>
{
    private protected override Vector3 Aggregate(Vector3 value, Vector3 others) => value + others;

    private protected override void UpdateController(GraphicHandle handle) => Manager.MarkPositionDirty(handle);
}
