namespace Tallbrook.Engine.Particles;

/// <summary>Where particles start, and which way they fly.</summary>
public enum ParticleShapeKind
{
    /// <summary>All from one point, in all directions.</summary>
    Point,

    /// <summary>Within a circle, away from its centre.</summary>
    Circle,

    /// <summary>Along a base of twice the radius, upward and spread by the angle.</summary>
    Cone,

    /// <summary>Within a rectangle, upward.</summary>
    Box,

    /// <summary>Along a level line as long as the box is wide, upward.</summary>
    Edge,
}
