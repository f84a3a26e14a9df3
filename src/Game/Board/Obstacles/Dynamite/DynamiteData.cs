using Tallbrook.Board.Model.Components;

namespace Tallbrook.Board.Obstacles;

/// <summary>Marks a dynamite that takes damage.</summary>
public record struct DynamiteData : IComponentData;
