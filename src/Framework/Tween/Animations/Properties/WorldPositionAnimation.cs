/*
 * Animates the position in the world, independent of the parent's own place.
 */
using System.Numerics;

namespace Tallbrook.Framework.Tween;

public sealed class WorldPositionAnimation : TransformAnimation
{
    protected override Vector3 GetCurrent() => Target.Position;

    protected override void SetValue(Vector3 value) => Target.Position = value;
}
