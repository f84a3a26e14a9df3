namespace Tallbrook.Framework.Render;

/// <summary>What a renderer may expect of the size of its nine-slice.</summary>
[Flags]
public enum SpriteMeshRendererUsageHints
{
    None = 0,

    /// <summary>The size changes often.</summary>
    DynamicSize = 32,

    /// <summary>Others show the same sprite in the same size, so that they can share a mesh.</summary>
    MultipleInstances = 1024,
}
