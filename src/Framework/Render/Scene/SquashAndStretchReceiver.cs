namespace Tallbrook.Framework.Render;

/// <summary>What a <see cref="SquashAndStretch"/> bends.</summary>
public enum SquashAndStretchReceiver
{
    /// <summary>The sprite on the same object.</summary>
    SpriteMeshRenderer = 0,

    /// <summary>Transforms with whatever hangs on them.</summary>
    Transform = 1,
}
