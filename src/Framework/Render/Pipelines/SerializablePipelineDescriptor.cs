namespace Tallbrook.Framework.Render;

/// <summary>A <see cref="PipelineDescriptor"/> as text knows it.</summary>
internal sealed record SerializablePipelineDescriptor(string Source, string Shader, VertexLayout VertexLayout);
