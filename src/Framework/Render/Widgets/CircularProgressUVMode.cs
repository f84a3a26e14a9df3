namespace Tallbrook.Framework.Render;

/// <summary>How a texture lies on a ring.</summary>
public enum CircularProgressUVMode
{
    /// <summary>Flat, with the ring cut out of it.</summary>
    Cartesian = 0,

    /// <summary>Bent, from the start of the arc to its end.</summary>
    Polar = 1,
}
