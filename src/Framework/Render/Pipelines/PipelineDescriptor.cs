using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>What a graphics driver prepares for a draw: a shader for a layout of vertices. Shaders of one name are equal.</summary>
/// <param name="Source">The object on which it was seen; it makes no difference.</param>
public sealed record PipelineDescriptor(string Source, Shader Shader, VertexLayout VertexLayout)
{
    public bool Equals(PipelineDescriptor? other) =>
        other is not null && Shader.Name == other.Shader.Name && VertexLayout == other.VertexLayout;

    public override int GetHashCode() => HashCode.Combine(Shader.Name, VertexLayout);
}
