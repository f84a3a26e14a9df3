/*
 * Multiplies scales axis by axis starting from one, and marks the scale as dirty after a change.
 */
using System.Numerics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Factors, which multiply.</summary>
public sealed class ScaleOffsetManager : GraphicOffsetManager<Vector3>
{
    private protected override Vector3 DefaultValue => Vector3.One;

    private protected override Vector3 Aggregate(Vector3 value, Vector3 others) => value * others;

    private protected override void UpdateController(GraphicHandle handle) => Manager.MarkScaleDirty(handle);

    private protected override Vector3 Check(Vector3 value)
    {
        if (!value.IsNanOrInfinity())
            return value;
        // A NaN or an infinity would spoil the whole product, so it is logged and replaced by one,
        // which leaves the other factors in force.
        EngineLog.Error($"Invalid scale value: {value}");
        return Vector3.One;
    }
}
