namespace Tallbrook.Framework.Render;

/// <summary>Stored collections hold the numbers.</summary>
public enum VertexFormat
{
    Float32 = 0,
}
