/*
 * Carries a Vector2 in X and Y of a Vector4 for animations of rect transforms.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Tween;

public abstract class RectAnimation : AnimationBase<RectTransform, Vector2>
{
    protected override Vector4 ToFloat4(Vector2 value) => new(value, 0f, 0f);

    protected override Vector2 FromFloat4(Vector4 value) => value.AsVector2();
}
