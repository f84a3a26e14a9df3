namespace Tallbrook.Engine.Animation;

/// <summary>
/// A point that a <see cref="Curve"/> passes, with its slopes before and after the point. An infinite slope on either
/// side of a stretch holds the value of its first key until the next one.
/// </summary>
public readonly record struct Keyframe(float Time, float Value, float InSlope = 0f, float OutSlope = 0f);
