namespace Tallbrook.Framework.Render;

/// <summary>The text form of a <see cref="PipelineDescriptorCollection"/>.</summary>
internal sealed record SerializablePipelineCollection(
    IReadOnlyList<SerializablePipelineDescriptor> AutoPipelines, IReadOnlyList<SerializablePipelineDescriptor> Pipelines);
