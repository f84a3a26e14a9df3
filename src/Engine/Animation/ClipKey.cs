namespace Tallbrook.Engine.Animation;

/// <param name="Ease">The way to the next key.</param>
public readonly record struct ClipKey(float Time, AnimatedValue Value, KeyEase Ease);
