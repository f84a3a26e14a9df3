namespace Tallbrook.Framework.Render;

/// <summary>Arcs around one centre, from the inner one out.</summary>
/// <param name="Angle">Degrees that a full arc spans.</param>
/// <param name="AngleOffset">Direction of the middle of every arc in degrees.</param>
/// <param name="ElementsPerGroup">How many elements fit on each arc.</param>
public readonly record struct CurvedLayout(
    float InitialRadius, float RadiusIncrementByGroup, float Angle, float AngleOffset, int[] ElementsPerGroup);
