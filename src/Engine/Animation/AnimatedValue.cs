using System.Numerics;

namespace Tallbrook.Engine.Animation;

/// <summary>What a track writes: up to four numbers, or an asset such as a sprite.</summary>
public readonly record struct AnimatedValue(Vector4 Numbers, object? Asset = null)
{
    public AnimatedValue(float number)
        : this(new Vector4(number))
    {
    }

    public float Number => Numbers.X;

    public bool IsOn => Numbers.X >= 0.5f;
}
