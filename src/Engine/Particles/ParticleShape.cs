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

    internal (Vector2 Position, Vector2 Direction) Pick(ref ParticleRandom random)
    {
        switch (Kind)
        {
            case ParticleShapeKind.Circle:
                Vector2 outward = DirectionWithin(Angle, ref random);
                // The root spreads the particles evenly over the area.
                float inner = 1f - Thickness;
                return (outward * Radius * MathF.Sqrt(random.Between(inner * inner, 1f)), outward);
            case ParticleShapeKind.Cone:
                float side = random.Between(-1f, 1f);
                return (new Vector2(side * Radius, 0f), DirectionWithin(Angle, ref random));
            case ParticleShapeKind.Box:
                return (new Vector2(random.Between(-0.5f, 0.5f), random.Between(-0.5f, 0.5f)) * Size, Vector2.UnitY);
            case ParticleShapeKind.Edge:
                return (new Vector2(random.Between(-0.5f, 0.5f) * Size.X, 0f), Vector2.UnitY);
            default:
                return (Vector2.Zero, random.Direction());
        }
    }

    private static Vector2 DirectionWithin(float angle, ref ParticleRandom random)
    {
        (float x, float y) = MathF.SinCos(random.Between(-0.5f, 0.5f) * float.DegreesToRadians(angle));
        return new Vector2(x, y);
    }
}
