/*
 * Rotates its object a little in each update, by unscaled time, so that the speed depends on
 * neither frame rate nor time scale.
 */
using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Ui;

/// <summary>Turns clockwise for as long as it shows.</summary>
public sealed class Turning : Component
{
    public float DegreesPerSecond { get; set; } = 12f;

    /// <summary>
    /// At 12 degrees per second, a frame of 0.05 s turns it by -0.6 degrees. Normalising keeps
    /// rounding errors from building up.
    /// </summary>
    protected override void OnUpdate() => Transform.LocalRotation =
        Quaternion.Normalize(Transform.LocalRotation * Rotations.FromDegrees(-DegreesPerSecond * EngineHost.Current.Clock.UnscaledDeltaTime));
}
