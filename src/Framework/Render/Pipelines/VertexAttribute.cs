namespace Tallbrook.Framework.Render;

/// <summary>What a part of a vertex is for. Stored collections hold the numbers.</summary>
public enum VertexAttribute
{
    Position = 0,
    Color = 3,
    TexCoord0 = 4,
    TexCoord1 = 5,
}
