using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Engine.Particles;

/// <summary>One live particle: 64 bytes, so that a step through all of them reads each cache line once.</summary>
internal struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public Color Color;
    public float Age;
    public float Lifetime;
    public float Size;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation;

    /// <summary>Where the particle lies between the lower and the upper curves of everything that changes over its life.</summary>
    public float Blend;

    public int Sprite;
}
