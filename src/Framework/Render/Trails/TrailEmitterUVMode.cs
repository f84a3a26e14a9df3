namespace Tallbrook.Framework.Render;

/// <summary>Where the texture of a trail begins.</summary>
public enum TrailEmitterUVMode
{
    /// <summary>At the moving object, and goes along with it.</summary>
    AnchorHead = 0,

    /// <summary>At the end that fades, and goes along with it.</summary>
    AnchorTail = 1,

    /// <summary>Where the trail began; it stays in its place.</summary>
    Static = 2,
}
