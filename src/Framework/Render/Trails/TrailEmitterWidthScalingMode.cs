namespace Tallbrook.Framework.Render;

/// <summary>Which scale of the object widens its trail.</summary>
public enum TrailEmitterWidthScalingMode
{
    /// <summary>That in the world.</summary>
    Hierarchy = 0,

    /// <summary>Its own, whatever its parents are.</summary>
    Local = 1,
}
