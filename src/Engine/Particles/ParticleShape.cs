using System.Numerics;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Engine.Particles;

/// <summary>The area in which particles start, around the emitter and turned with it.</summary>
[Designer]
public sealed class ParticleShape
{
    public ParticleShapeKind Kind { get; set; }

    public float Radius { get; set; } = 0.5f;

    /// <summary>The part of a circle that is used: 1 the whole disc, 0 only its rim.</summary>
    public float Thickness { get; set; } = 1f;

    /// <summary>Degrees between the outermost directions of a cone, or the sector of a circle, with its middle at the top.</summary>
    public float Angle { get; set; } = 360f;

    public Vector2 Size { get; set; } = Vector2.One;

    /// <param name="share">From 0 up to 1: which part of the directions, or of the width, the particle belongs to.</param>
    internal (Vector2 Position, Vector2 Direction) Pick(float share, ref ParticleRandom random)
    {
        switch (Kind)
        {
            case ParticleShapeKind.Circle:
                Vector2 outward = DirectionAt(share, Angle);
                // The root spreads the particles evenly over the area.
                float inner = 1f - Thickness;
                return (outward * Radius * MathF.Sqrt(random.Between(inner * inner, 1f)), outward);
            case ParticleShapeKind.Cone:
                return (new Vector2(random.Between(-Radius, Radius), 0f), DirectionAt(share, Angle));
            case ParticleShapeKind.Box:
                return (new Vector2(share - 0.5f, random.Between(-0.5f, 0.5f)) * Size, Vector2.UnitY);
            case ParticleShapeKind.Edge:
                return (new Vector2((share - 0.5f) * Size.X, 0f), Vector2.UnitY);
            default:
                return (Vector2.Zero, DirectionAt(share, 360f));
        }
    }

    /// <summary>Clockwise through the angle, whose middle points up.</summary>
    internal static Vector2 DirectionAt(float share, float angle)
    {
        (float x, float y) = MathF.SinCos((share - 0.5f) * float.DegreesToRadians(angle));
        return new Vector2(x, y);
    }
}
